title   Nine Doors
guest   The clerk
guest   The last row

place   backstage
music   cheeky
noise   crowd, goes on
You: (Day one hundred. I have torn off the last sheet.)
enter   Kuko far left, stage, joyful
enter   Chiyori left, stage, worried
enter   Kazane right, stage, determined
enter   Yomogi far right, stage, worried
Kuko joyful, other: Has everybody eaten? Nobody sings before she has eaten!
Chiyori worried, blushing: One's knees are applauding.
Kazane determined: Nine minutes! That's an age! That's nothing! Is my pulse supposed to do that?
Yomogi worried, drop: There are three things to know about stage fright. I have forgotten them.
leave   Kuko and Kazane
enter   Rui far left, stage, gentle
enter   Beniko right, stage, joyful
Rui gentle, other: Ten to one that it goes well.
Beniko surprised, question: You never bet on a sure thing!
Rui joyful: I know. I'm terrified.
noise   door opens
The clerk: Three hundred and ninety-nine. I have counted twice. The form says "a full house".
music   ends
mood    Chiyori surprised
mood    Yomogi surprised
pause   1.5
The clerk: I'm sorry. I even brought flowers.

place   hall, night
music   tense
noise   door opens
You: (Then, one after the other, the doors open. Three. Five. Nine. Eight old women come in, each by her own.)
pause   1
You: (They sit down in one row, with an empty seat between each of them. Nobody greets anybody. Door two stays shut.)
noise   ends
music   ends

place   lit stage, through black
enter   Nemuri far left, stage, gentle
enter   Hinori left, stage, determined
enter   Orine right, stage, gentle
enter   Kazane far right, stage, determined
Hinori worried, question: She isn't here. Do we start?
Orine gentle: We start. Somebody may be late. I know a person who always is.
music   bright
All: Tivane! Nine stars, one song!
weather confetti
move    Hinori right, quickly
move    Orine far right, quickly
move    Nemuri left, quickly
move    Kazane far left, quickly
You: (Line after line, step after step. And then comes the place where everybody counts to four.)
weather ends
music   ends
still   room for one
You: (They step back, all nine. In the middle there is only light.)
pause   3
You: (One. Two. Three.)
music   tender
The last row: …and one, who is still on her way…
pause   1
camera  closer, slowly
You: (She hasn't come by any door. She has been here all the time. She has been here for forty years.)

place   hall, night
enter   Orine left, stage, crying
enter   Hinori right, stage, surprised
You: (Eight old women have turned around. The baker is the first to stand up. She has brought a tea towel.)
Hinori surprised, question: And door two? Who has the key?
The last row: There has never been one.
You: (I am somebody who can open a door. My letter says so. I push, as everybody has for forty years.)
pause   1
You: (And then I pull.)
noise   door opens
music   bright
Hinori joyful, laughing: It was OPEN?
The last row: How could I have locked it? I was hoping.
mood    Orine joyful, other, crying
pause   1
The clerk: Madam, one moment, please. Are you sitting down? Then that's four hundred!

place   lit stage, through white
weather confetti
enter   Kuko far left, stage, joyful
enter   Orine left, stage, joyful, other
enter   Hinori middle, stage, joyful
enter   Chiyori right, stage, joyful
enter   Rui far right, stage, joyful
act     Hinori jumping
act     Chiyori laughing
All: One more step!
