title   After You
guest   One of them
guest   Another of them
guest   All nine of them

place   hall, night
weather snow
music   night
enter   Hinori middle, surprised, other
pause   1.5
You: (The same curtain. The same windows. The same nine chairs. Only here it's snowing on them.)
Hinori worried, drop: Oh no! It went in a circle! We're HOME!
noise   running
enter   Kazane far left, running, determined
Kazane determined: Two buses! One sledge! Four hours with a soup ladle! This is NOT home!
enter   Orika far right, gentle
Orika gentle: Ours would have said good evening. This one is holding its breath.
mood    Hinori surprised
pause   1
still   nine in the snow
One of them: Good evening. Please don't get up.
You: (We're standing. They're the ones who are sitting. Each of them has a little heap of snow on her head.)
Another of them: We did think of calling for help. But it was already after nine.

place   hall, night
weather snow, behind
music   cheeky
enter   Kazane far left, determined
enter   Chiyori middle, joyful
enter   Kuko far right, joyful
Chiyori joyful: You may bow!
You: (They bow, all nine of them, and beautifully. Then they stay down there.)
pause   1.5
Chiyori worried, other: You may… rise.
One of them: After you.
Another of them: No, no. After YOU.
pause   1
Chiyori sulking, blushing, bowing: Then one will show you how it ENDS!
You: (She has to bow, so that she can be the first to get up again. Nobody must ever tell the hat maker.)
mood    Chiyori sulking
Kuko joyful, note: Hello hello! Nine bowls, nine spoons! Eat!
pause   1.5
You: (Nine spoons hang in the air. Nobody wants to be the first.)
Kuko worried, drop: It's getting COLD! My soup has never got cold! It's never had the time!
Kazane determined, jumping: I'll do it! On your marks! Ready! Set! GO!
noise   running
leave   Kazane, running
pause   1.5
One of them: What a lovely start. Thank you very much.
noise   running
enter   Kazane far left, running, surprised, other
Kazane surprised, surprise: Nobody's last! How can nobody be LAST?
music   ends
mood    Chiyori gentle
move    Chiyori near left
enter   Orika near right, gentle
Orika gentle: Would you perhaps sing something for us?

still   nine in the snow
You: (They close their eyes and breathe in. Nine small white clouds.)
pause   3
Orika: That is the loveliest beginning I have ever heard. When does it begin?
One of them: As soon as we have the first word. Somebody always whispers it to us.
Another of them: After that we know the rest.
still   ends
show    tea
You: (There's a little box in the floor, at the edge of the stage. The tea in it is hot. They make a new cup every hour.)
hide    tea
Orika surprised, surprise: A prompter. We have a box like that, too. The cat sleeps in it.
music   tender
One of them: Last night he went out to post a letter. He was hardly outside when the door was snowed in.
Another of them: He whispered "Somebody…" through the keyhole. Then there were only steps, quick ones, down to the last collection.
mood    Chiyori worried
mood    Kazane worried
pause   1
Kuko surprised, surprise: He's out THERE? Since YESTERDAY? Without SOUP?
Chiyori determined, other: One will have him looked for! What does he look like?
One of them: We don't know. We have only ever heard him.
mood    Kuko sad
pause   1
Orika worried, question: And none of you has gone to look for him?
You: (Oh, they have tried. They're standing at the open door, all nine of them, in their coats.)
All nine of them: After you.
music   ends
pause   1.5

place   hall, night
weather snow
enter   Orika right, sad
noise   running
enter   Hinori left, running, worried
Hinori worried: I wanted to shout for him! But I don't know what for! What's this place CALLED?
One of them: There's only the one letter over the door. Nobody wanted to be the second.
show    lantern
You: (I go out and hold up the lantern. An iron letter, as tall as Kuko, with a cap of snow. It's a V.)
hide    lantern
mood    Orika surprised
pause   1
Hinori surprised, other, question: Only one letter? Where are the others?
pause   1.5
Hinori surprised, usual, jumping, surprise: At HOME! That's OURS! That's the one that fell off our ROOF!
