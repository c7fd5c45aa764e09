title   Thursday

place   wisteria
weather petals
music   tender
enter   Orika middle, gentle
You: (It is Thursday. We're sitting under the wisteria and saying nothing at all. I'm getting good at it.)
pause   1.5
You: Hic.
mood    Orika surprised
pause   1
You: Hiccups! Today of all days! Hic.
Orika gentle, other, note: Every nine seconds, and a petal in between. Very punctual.
You: (I hold my breath. I think of lemons. Orika beats time with one finger.)
You: Somebody has to startle me. Hic.
Orika worried, usual: I could shout. But the tree has only just dropped off.
music   ends
pause   1
move    Orika closer, slowly
pause   1
Orika gentle: Our concert was yesterday.
pause   2.5
You: …
Orika joyful: There. It's gone. One needn't be loud.
music   tender
pause   1.5
Orika sad, other: What a pity. It was such a good rhythm.
