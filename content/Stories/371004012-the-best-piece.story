title   The Best Piece in the House
guest   The guard

place   palace
music   cheeky
enter   Chiyori middle, determined
You: (Chiyori walks past the throne, the crown jewels, and eleven queens.)
Chiyori determined: Seen it! Seen her! She has one's nose! Where IS he?
You: (He's standing in his corner, as he has for thirty years. People ask him where the toilets are.)
move    Chiyori closer, slowly
Chiyori gentle, other: Ah! One will look at this for a while!
The guard: The queen is further left, Your Highness.
Chiyori sulking: Hush! Exhibits do not talk to the visitors!
music   ends
pause   1.5
You: (She tilts her head. She takes a step back. A family stops behind her, and then a whole school class.)
Chiyori determined, usual: Guard, with keys! About now! Observe the shoes! He polished them, and nobody had asked him to!
pause   1
music   tender
You: (He stands very straight. One of his ears has gone red.)
The guard: We're closing in five min… There's no hurry, ladies and gentlemen. There's no hurry at all.
Chiyori joyful, crying, bowing: One always stays to the end! Somebody has to set the fashion!
You: (There's a little brass plate in that corner now. "Please do not touch. Please do look.")
