title   Under the Wisteria

place   wisteria
weather petals
music   tender
enter   Orine middle, gentle
Orine gentle: May I ask you for something difficult? Please say nothing at all.
You: …
pause   2
Orine joyful, other: Four seconds. They take longer from the high branches, because they look around first.
You: …
Orine gentle, usual: Rui managed eleven. Hinori managed "All right!"
pause   1.5
move    Orine closer, slowly
You: (A petal lands on her hair. I could tell her.)
pause   2
You: (I don't tell her.)
Orine surprised: I heard that.
pause   2
Orine gentle, other: What a good talk. Shall we go on with it on Thursday?
