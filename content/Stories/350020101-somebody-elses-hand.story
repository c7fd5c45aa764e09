title   Somebody Else's Hand
guest   One of them
guest   The door

place   hall
music   cheeky
enter   Kuko far left, joyful
enter   Yomogi near left, gentle
enter   Hinori near right, joyful, other
enter   Rui far right, gentle
You: (The morning after. Four hundred cups, and eighteen tea towels. Nine of them belong to old ladies.)
Kuko joyful, other: Hello hello! Whoever breaks one bakes one!
Yomogi determined, other: Lost property. One: sixty-one umbrellas. Two: it didn't rain.
Rui joyful, laughing: Three: one dancing shoe. Eight to one it's the barber's.
Hinori joyful, usual, jumping: And where do we go today?
pause   1.5
mood    Kuko worried
mood    Rui worried
Hinori worried, question: What do people do after they've arrived? I've never arrived before!
music   ends
noise   knock
You: (A letter slides in under door two. It could have just walked in. The door's open.)
noise   paper
show    letter
Yomogi gentle: "There is one place in the middle. It is yours."
Hinori joyful: That's nice of Sayo! But we know that!
Yomogi worried, usual: Point one: this isn't Sayo's hand. Point two: the stamp is from the mountains.
hide    letter
music   tense
Rui surprised, surprise: The same words from a stranger. I wouldn't give odds on that, boss.
Yomogi determined, shaking: Last collection: yesterday, nine o'clock.
Kuko worried, question: But at nine everybody who knows those words was in here! I counted them! I had soup for each!
pause   1
You: (I turn it over.) "Bring somebody who can open a door. Ours is snowed in."

place   seaside
music   tender
enter   Orika left, gentle, other
enter   Hinori right, worried, other
Orika gentle: You are standing still. I could hear it from the theatre.
Hinori sad: I've only just got here. I mean properly. I know the way to the bakery, Orika! By heart!
pause   1
Orika joyful: Then you will find it again when you come back.
mood    Hinori surprised
pause   1
Hinori joyful, usual, jumping, heart: That's what back is FOR!

place   street
music   cheeky
enter   Beniko far left, joyful
enter   Kazane near left, determined
enter   Rui near right, gentle
enter   Chiyori far right, determined, other
Chiyori determined: A princess does not travel by bus!
Kazane joyful: It leaves in forty seconds!
Chiyori surprised, surprise: One requires a window seat!
Rui gentle, other: Not so fast. A hundred buttons say we stay at home.
Beniko sulking, anger: Cold! Ice cold! You never lose! Now we'll never find out who's hiding up there!
pause   1
show    coin
act     coin floating
You: (Rui tosses her coin, and doesn't look. She puts it in my hand, with the hundred.)
hide    coin
Rui joyful, usual, blushing: Lost. What a pity, boss.
mood    Beniko surprised
pause   1
noise   running
leave   all, running

place   hall, night, through white
still   nine in the snow
music   night
pause   1.5
You: (Somewhere else, it's snowing into a theatre. There are nine chairs on the stage, and nine girls on them, in coats.)
One of them: They will never come.
pause   1
noise   knock
noise   door opens
music   bright
Hinori as The door: Found you! I think!
