title   The Coin

place   rooftop
music   cheeky
enter   Rui middle, gentle, other
Rui gentle: Heads, you buy the drinks. Tails, I've forgotten my purse.
You: (Heads. It is always heads. Since spring I have bought her thirty-one drinks.)
You: May I see the coin?
music   ends
Rui worried, shaking: No.
pause   1
Rui sulking, usual, blushing: Fine. It has two heads, boss. You're the first who has asked.
You: (I turn it over. And over.)
Rui gentle: A gambler with a sure thing. Terrible, isn't it? I have never lost. So I have never really played, either.
You: And the bets with the others? You always pay up.
Rui joyful: Those I lose by hand. That's honest work.
music   night
place   rooftop, night
enter   Rui middle, gentle
Rui worried, other: Lend me a real one. I need to ask it something.
You: (I give her an ordinary coin. She holds it for a long time, and for the first time her thumb trembles.)
Rui gentle: Heads, I tell the others that I'd like to stay for good. Tails, I keep my mouth shut.
pause   2
noise   thud
You: (It rolls to the edge of the roof, and over.)
Rui surprised, usual, surprise: …
Rui joyful, laughing: Well! Then I'll have to decide that myself. How do people stand it?
