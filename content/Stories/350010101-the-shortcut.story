title   The Shortcut
guest   Somebody
guest   The curtain

place   street
music   bright
show    letter
You: ("Wanted: somebody who can open a door. Nine o'clock, the Old Theatre by the Sea. Key enclosed.")
You: (No name. My whole street knows where I'll be at nine. It's ten to nine, and I've passed this lamp post three times.)
hide    letter
noise   running
enter   Hinori left, running, joyful
Hinori joyful, jumping: You're lost! Great! So am I! One person is lost. Two people are out for a walk!
You: I have to be at the Old Theatre by nine.
move    Hinori right, quickly
Hinori surprised, other, surprise: The one by the sea? Me too! I know a shortcut! I think!

place   beach
noise   waves, goes on
enter   Hinori middle, worried, other
pause   1.2
You: This is the sea. And it's nine o'clock.
Hinori joyful, usual: And the theatre is by the sea! So we have nearly arrived!
move    Hinori closer, slowly
You: But you've got a map!
Hinori sulking, blushing, other: That's only for emergencies!
move    Hinori back
show    map right
act     map popping up
You: (It's a very good map. It's just a map of a different town.)
Hinori joyful, usual, laughing: See? Maps!

place   seaside
enter   Orika right, gentle, other
pause   1
noise   running
enter   Hinori left, running, joyful
Orika: Hush, please. It is about to answer.
mood    Hinori surprised, other
pause   1.5
Orika joyful, note: There. Did you hear it?
Hinori worried, question: I heard nothing!
Orika gentle: Yes. A great deal of it. Behind those houses is a very large room, and nobody is in it.
Hinori surprised, jumping: You can hear EMPTY?
Orika sad: I could. Until just now.
Orika worried, usual, drop: It is too far for my voice. One would have to be loud… Excuse me. Can you shout?
pause   0.8
Hinori joyful, jumping: Nobody has ever ASKED me to!
still   over the roofs
camera  shakes
Hinori determined, usual: HELLO! IS ANYBODY NOT THERE?
pause   1.5
still   ends
Orika joyful, other, idea: Left. Forty steps, a brick wall, and behind it the loveliest nothing I have ever heard.
act     Hinori jumping
noise   running
move    Hinori far right, quickly
move    Orika near left, slowly
Orika gentle: The other left.

noise   ends
place   park
music   cheeky
enter   Hinori left, joyful, other
enter   Orika right, worried
Orika worried: This is somebody's garden.
Hinori joyful, usual, nodding: It's a shortcut! Good morning, somebody!
Somebody: Good morning?
Orika gentle, bowing: We beg your pardon. Your wind chime is in tune.
noise   cat
show    cat
move    cat far right, slowly
You: (A cat walks ahead of us, and keeps looking back as if we were late. We are.)

place   street
enter   Hinori far left, gentle, other
enter   Orika far right
show    poster
move    poster closer, slowly
You: ("A concert in one hundred days." And below, much smaller: "If one seat stays empty, the house comes down.")
Hinori sad, drooping: It comes DOWN? But I've only just found it!
Orika sad: And it wrote me such a kind letter.
hide    poster
show    key
act     key floating
You: (Nine minutes past nine. The key fits.)
music   ends
noise   door opens

place   hall, night, through black
enter   Hinori left, surprised, other
enter   Orika right, gentle
pause   1.5
Hinori surprised: It's one room… and I could get lost in it!
music   tender
Orika gentle, bowing: Good morning. We are late. I am sorry.
mood    Hinori worried, other
You: (She isn't talking to me. She's talking to the room.)
mood    Hinori joyful
Orika joyful, other, blushing: It says that it doesn't matter.
noise   switch
place   hall, at once
Hinori surprised, usual, surprise: Chairs! Nine of them!
show    tea
You: (There's a cup of tea on the middle one. It's still warm.)
hide    tea
music   ends
noise   steps
mood    Hinori worried, other
Orika worried: We are not alone. Somebody is breathing. Very proudly.
mood    Hinori surprised, other
Chiyori as The curtain: You may bow. A little lower, please!
