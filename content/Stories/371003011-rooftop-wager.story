title   Rooftop Wager

place   street
music   cheeky
show    phone
You: (A message from Rui. "Lift's broken. Twelve floors. Bet you won't come up.")
hide    phone
place   rooftop
noise   steps
pause   1
enter   Rui right, gentle
Rui joyful: Eleven minutes. I had ten. There goes my pocket money, boss.
You: (I can't speak yet. Beside her stands a second chair. On it a drink, and the ice in it is still whole.)
You: You bet that I wouldn't come.
Rui sulking, other, blushing: So?
You: Then for whom is the chair?
pause   1.5
Rui gentle: One should always hedge.
music   tender
You: (Below us the town puts on its lights. I see that the lift is running. It has been running all the time.)
Rui joyful, usual: I never said who broke it.
