title   Every Window in Town
guest   Her father

place   street, night
music   cheeky
show    ladder middle, behind
ZoomImage ladder, 240, 240, 0
enter   Chiyori middle, determined, other
MoveCharacter Chiyori, 0, 100, 0
Chiyori determined: You may remain seated, Papa! By decree! …Of the doctor!
You: (Six in the morning. I hold the ladder. Her father sits on a bucket. It has a cushion, with a crown on it.)
Her father: One hand for the ladder, Chiyori!
mood    Chiyori joyful, usual
MoveCharacter Chiyori, 0, 100, 0
Chiyori joyful, nodding: And one for you! Naturally!
Her father: Any minute now. Up there you get the sun in every window in town, all at once. I had it for thirty years.
You: And down here?
Her father: Down here it's night until nine. But she tells me about it.
place   street, at once
look    evening
music   tender
Chiyori joyful: It comes! The bank is gold! The fish market is blushing! The post office bows!
You: (He has closed his eyes. He nods at every window. He has cleaned them all.)
Her father: And the little round one, over the school? That was my last one.
music   ends
mood    Chiyori surprised, other
MoveCharacter Chiyori, 0, 100, 0
pause   1.5
Chiyori sad: It's… Papa, I can't. I haven't got a word for it.
pause   1.5
You: (She looks at the window that she has just cleaned. Then she takes it by the frame, and opens it. Very slowly.)
music   tender
You: (A patch of sun comes down the wall. It crosses the pavement, and my shoes. It stops on his face.)
look    ends
Chiyori joyful, crying: You may open your eyes, Papa!
pause   2
You: (One hand for the ladder, and one for the window. She hasn't got a third. So he waves.)
pause   2
Her father: You've missed the corner.
pause   1
Chiyori joyful, crying: Yes, Papa!
