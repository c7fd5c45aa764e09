title   Colder

place   hall
music   cheeky
enter   Beniko middle, joyful
Beniko joyful: Good morning! Guess who has hidden the sugar!
pause   1.5
Beniko surprised, other, question: Hello?
You: (Nobody is here. That is to say: everybody is here. I can see Kazane's ponytail behind the curtain.)
Beniko worried: This isn't funny. I do that. That's my thing!
You: Cold.
music   ends
Beniko surprised, surprise: …
Beniko joyful, usual, jumping: Oh, you HAVEN'T!
music   bright
noise   running
move    Beniko far right, quickly
enter   Kazane far left, joyful
Kazane joyful, laughing: Found after nine seconds! I was breathing too fast!
noise   door opens
enter   Nemuri left, gentle
Nemuri gentle, sleep: Mm… were we playing~
Beniko joyful: Eight! All eight! Kuko was in the oven! It was off!
pause   1
music   tender
move    Beniko middle, slowly
Beniko worried, other, question: And whom do I look for now?
You: (Kazane holds out the sugar. On it sticks a note, in nine different hands.)
show    letter right
You: "Your turn. We're counting to a hundred."
pause   1
Beniko joyful, crying: Slowly! Count slowly!
