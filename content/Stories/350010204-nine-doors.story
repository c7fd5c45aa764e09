title   Nine Doors
guest   The clerk
guest   The last row
guest   Sayo
guest   The baker
guest   The hat maker
guest   Eight old women

place   backstage
music   cheeky
noise   crowd, goes on
You: (The last day. If one seat stays empty tonight, the diggers start in the morning.)
enter   Kuko far left, stage, joyful
enter   Chiyori near left, stage, worried
enter   Kazane near right, stage, determined
enter   Yomogi far right, stage, worried
Kuko joyful, other: Has everybody eaten? Nobody sings before she has eaten!
Chiyori worried, blushing: One's knees are applauding.
Kazane determined: Nine minutes! That's an age! That's nothing! Is my pulse supposed to do that?
Yomogi worried, drop: There are three things to know about stage fright. I have forgotten them.
leave   Kuko and Kazane
enter   Rui far left, stage, gentle
enter   Beniko near right, stage, joyful
Rui gentle, other: Ten to one on us. Don't look at my hands, boss.
Beniko surprised, surprise: Found you out! You've never bet on US before!
mood    Rui joyful
noise   door opens
The clerk: Three hundred and ninety-one. I have counted twice. The form says "a full house".
music   ends
mood    Chiyori surprised
mood    Rui worried
mood    Beniko worried
pause   1
Yomogi worried: Nine short. We sent out nine invitations. See under: no reply.
pause   1.5

place   hall, night
music   tense
noise   door opens
camera  closer, slowly
You: (Then the doors open, one after the other. Three. Five. Nine. Eight old women come in, each by her own.)
noise   steps
You: (There's only the first row left. They sit down side by side, and leave the middle seat empty.)
pause   1
camera  wide
The clerk: Three hundred and ninety-nine.
noise   ends
music   ends

place   lit stage, through black
enter   Kazane far left, stage, determined
enter   Hinori near left, stage, worried
enter   Nemuri near right, stage, gentle
enter   Orika far right, stage, gentle
Hinori worried, question: She isn't here! Do we start? Do we wait? I can't do waiting!
Orika gentle: We start. Somebody may be late. I know a person who always is.
mood    Hinori joyful
music   bright
All: Tivane! Nine stars, one song!
weather confetti
move    Kazane near left, quickly
move    Hinori near right, quickly
move    Nemuri far right, quickly
move    Orika far left, quickly
You: (Line after line, step after step. And then comes the counting bit.)
weather ends
music   ends
still   room for one
You: (All nine step back. There's nothing in the middle but light.)
pause   3
You: (One. Two. Three.)
music   tender
The last row: …and one, who is still on her way…
pause   1
camera  closer, slowly
You: (She didn't come in by any door. She's been here all evening. She's been here for forty years.)

place   hall, night
enter   Kuko far left, stage, surprised
enter   Orika near left, stage, gentle, other, crying
enter   Hinori near right, stage, surprised
enter   Chiyori far right, stage, surprised, other
show    tea
You: (There's an old woman behind the last row, with a tray of cups. In the first row, eight others have turned round.)
hide    tea
pause   1.5
The baker: You're late, Sayo.
Sayo: I had the dishes to do.
mood    Kuko sad, crying
pause   1
You: (The baker opens her handbag and takes out a tea towel. It has been ironed.)
Hinori worried, question: But door two! Who's got the key? We've looked EVERYWHERE!
You: (I'm somebody who can open a door. My letter says so. I push, like everybody else for forty years.)
noise   thud
pause   1
You: (Then I wipe the dust off the little brass plate. "Pull.")
noise   door opens
mood    Chiyori sulking, blushing
mood    Kuko surprised
mood    Hinori surprised, other
pause   1
Sayo: There has never been a key. I couldn't lock it. One of them might have come.
mood    Chiyori surprised
The baker: I was here. Every New Year. I pushed.
The hat maker: So did one.
pause   1.5
mood    Kuko joyful, crying
mood    Chiyori joyful, crying
mood    Hinori joyful, usual
You: (It's very quiet. Then the barber starts to laugh, and it goes along the row until the lighthouse keeper wakes up.)
Orika gentle, usual, crying: You promised the middle to all nine of us, madam.
Sayo: It was all I had.
pause   1
leave   all, walking
camera  closer, slowly
pause   1.5
The baker: There is one place in the middle, Sayo.
Eight old women: It is yours.
pause   2
camera  wide
The clerk: Is the lady sitting? Is she… FOUR HUNDRED!

place   lit stage, through white
music   bright
noise   applause
weather confetti
enter   Kuko far left, stage, joyful
enter   Orika left, stage, joyful, other
enter   Hinori middle, stage, joyful
enter   Chiyori right, stage, joyful
enter   Rui far right, stage, joyful
act     Hinori jumping
act     Chiyori laughing
All: One more step!
