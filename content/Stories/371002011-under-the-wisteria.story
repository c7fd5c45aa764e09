title   Under the Wisteria

place   wisteria
weather petals
music   tender
enter   Orika middle, gentle
Orika gentle: May I ask you for something difficult? Please say nothing at all.
You: …
pause   2
Orika joyful, other: Four seconds. They take longer from the high branches, because they look around first.
You: …
Orika gentle, usual: Rui managed eleven. Hinori managed "All right!"
pause   1.5
move    Orika closer, slowly
You: (A petal lands on her nose. I mustn't laugh.)
pause   2
You: (I don't laugh.)
Orika surprised: I heard that.
pause   2
Orika gentle, other: What a good talk. Shall we go on with it on Thursday?
