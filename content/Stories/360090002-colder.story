title   Colder

place   hall
music   cheeky
enter   Beniko middle, joyful
Beniko joyful: Good morning~ Guess who has hidden the sugar!
pause   1.5
Beniko surprised, other, question: Hello? Sugar? Anybody?
You: (Nobody's here. That is, they all are: two feet of blue ponytail are hanging out of the curtain.)
Beniko worried: Stop it! Being gone is MY thing!
pause   1
You: Cold.
music   ends
mood    Beniko surprised
pause   1.2
Beniko joyful, usual, jumping: Hee hee! Oh, you HAVEN'T!
music   bright
noise   running
move    Beniko far right, quickly
enter   Kazane far left, joyful
Kazane joyful, laughing: Found in nine seconds! I couldn't keep still!
noise   thud
move    Beniko right, quickly
enter   Nemuri near left, gentle
Nemuri gentle, sleep: Mm… were we playing~
noise   door opens
move    Beniko far right, quickly
Beniko joyful, laughing: Kuko's under the table! With a cake! And Chiyori says one doesn't hide, one withdraws!
pause   1
music   tender
move    Beniko near right, slowly
Beniko worried, other: Hee hee… that's all eight. Now there's nobody left to find.
You: (Kazane holds out the sugar. There is a note stuck to it, in eight different hands.)
show    note far right
act     note popping up
You: "Your turn. We count to a hundred. Nemuri counts, so take your time."
hide    note
pause   1
Beniko joyful, crying, jumping: Don't you DARE give up after ninety-nine!
