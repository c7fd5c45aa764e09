title   The Coin

place   rooftop
music   cheeky
enter   Rui left, gentle, other
show    coin right
act     coin floating
Rui gentle: Heads, you pay for the lemonade. Tails, I do.
You: (Heads. It has been heads thirty-one times since the spring.)
You: Today I'll take heads.
pause   1
Rui worried, drop: Can't be done, boss. I'm heads.
You: What is on the other side?
music   ends
act     coin shaking
pause   1
Rui sulking, usual, blushing: The back of the head.
hide    coin
show    coin right
act     coin popping up
You: (I turn it over. It smiles at me. I turn it back, and it is still smiling.)
Rui gentle, other: Three to one you'd catch me by Easter. You've cost me a fortune.
You: But you lose to the others every single day!
Rui joyful, usual, laughing: Have you any idea how hard that is with this thing?
hide    coin

place   rooftop, night
music   night
enter   Rui middle, worried, other
Rui worried: Say, boss. Have you got a real one? With a way to lose?
You: (I give her mine. She weighs it for a long time, as if it were hot.)
Rui gentle: Heads, I tell the others I've unpacked my suitcase. Tails, you never heard this.
act     Rui shaking
pause   2
noise   thud
You: (Her thumb slips. The coin hops into the drainpipe. Twelve floors. We hear every one.)
pause   1

place   club room
music   cheeky
enter   Rui right, gentle
You: (In the morning there are thirty-one bottles of lemonade on my desk, and my coin in the middle of them.)
move    Rui middle
You: You found it! Which side was up?
pause   1.5
Rui joyful, blushing: Do I look packed, boss?
