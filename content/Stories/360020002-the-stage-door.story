title   The Stage Door
guest   Mr. Hara

place   street, night
music   night
enter   Orika middle, gentle
Orika gentle: That is the stage door of the concert hall. I only know it from the inside.
You: (She has brought an empty jam jar. Somebody hums in that hall, and she would like to keep the sound.)
Orika gentle, other: I always came out here while they were still clapping. It was never locked.
noise   thud
You: (I'm good at doors. This one is locked.)
mood    Orika surprised
pause   1

place   hall, night
enter   Orika left, gentle, other
You: (So we go in at the front. The concert is long over. An old man is sweeping the last row, humming.)
Orika gentle: Mr. Hara. That is my solo. Hush, now comes the high note.
pause   1.5
You: (It doesn't come. Its neighbour does.)
music   ends
move    Orika middle, slowly
Orika gentle, usual, note: Stay, evening, stay… it is not late…
You: (I've never heard her sing a wrong note before. It is exactly his.)
Mr. Hara: Good evening. That note was a little low, miss.
Orika joyful, blushing: Thank you. I practised it on the tram.
pause   1.5
You: (He looks at her for a while. Then he takes out his keys, goes to the stage door, and unlocks it.)
noise   door opens
Mr. Hara: There you are, miss. As always.
mood    Orika surprised
pause   2
Orika surprised, other: As always?
Mr. Hara: You were always in such a hurry. So I opened it during the last verse. I never once got to clap.
mood    Orika sad, other, crying
pause   1.5
Orika gentle, crying: Would you close it again, please? Today I have time.
noise   door shuts
You: (He leans his broom against a seat, and wipes his hands on his apron.)
noise   applause
pause   2.5
You: (One pair of hands. The hall does the rest. The jar is in her pocket, and she leaves it there.)
music   tender
pause   2
Orika joyful, usual, crying: It grows softer towards the end. Nobody ever told me.
