title   Somebody Else's Hand
guest   One of them

place   hall
music   cheeky
enter   Kuko far left, joyful
enter   Yomogi left, gentle
enter   Rui right, gentle
enter   Hinori far right, joyful, other
You: (The morning after. Four hundred cups, and nine towels.)
Kuko joyful, other: Hello hello! Who breaks one, bakes one!
Yomogi determined, other: Lost property. One: sixty-one umbrellas. Two: it didn't rain.
Rui joyful, laughing: Three: a set of teeth. Eight to one it's the barber's.
Hinori joyful, usual, jumping: What do we do today?
pause   1.5
mood    Kuko worried
mood    Rui worried
Hinori worried, question: What do people do after they've arrived?
music   ends
noise   knock
You: (A letter slides under door two. It could have come in. The door is open.)
noise   paper
show    letter
Yomogi gentle: "There is one place in the middle. It is yours."
Hinori joyful: That's nice of her! But we know that!
Yomogi worried, usual: It isn't her hand.
hide    letter
music   tense
Rui surprised, surprise: The same words.
Yomogi determined, shaking: The same words, another ink, and a stamp from the mountains. Last collection: yesterday, nine o'clock.
Kuko worried, question: But yesterday at nine we were singing them!
pause   1
You: (I read the back.) "Bring somebody who can open a door. Ours is snowed in."

place   rooftop
music   tender
enter   Orine left, gentle, other
enter   Hinori right, worried, other
Orine gentle: You are standing still. I could hear it from the stairs.
Hinori sad: I've only just got here. I mean properly. I know the way to the bakery, Orine! By heart!
pause   1
Orine joyful: Then you can also find it when you come back.
Hinori surprised, blushing, heart: …
Hinori joyful, usual, jumping: That's what back is FOR!

place   street
music   cheeky
enter   Beniko far left, joyful
enter   Kazane left, determined
enter   Chiyori right, determined, other
enter   Rui far right, gentle
Chiyori determined: A princess does not travel by bus!
Kazane joyful: It leaves in forty seconds!
Chiyori surprised, usual, surprise: Is there a window seat?
Rui gentle, other: A hundred stones say that we stay at home.
Beniko surprised, question: You always win when you look like that!
pause   1
noise   thud
You: (She tosses her coin. She doesn't look at it. She puts it into my hand, together with the hundred.)
Rui joyful, usual, blushing: Lost. What a pity, boss.
noise   running
leave   all, running

place   hall, night, through white
still   nine in the snow
music   night
pause   1.5
You: (Somewhere it is snowing into a hall. Nine chairs stand on its stage, and nine girls sit on them, in coats.)
One of them: They will never come.
pause   1
noise   knock
noise   door opens
