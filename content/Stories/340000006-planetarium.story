guest   The astronomer
pair    Orika Rui Nemuri

place   hall, night
music   night
weather fireflies, behind
enter   First left
enter   Second right
The astronomer: Hush. This is our old projector. Forty years of stars. Tonight she's being switched off.
Orika gentle: She hums. It is an A, and a little tired.
Rui gentle: Two thousand stars, and every one in its place. I'd never bet against her.
Nemuri gentle: Mm… she has the softest dark in town~
The astronomer: One star is wrong. It's a speck on the lens. The children call him Otto, and make wishes.
Orika gentle, other: Then he has heard more than all the others.
Rui joyful, other: A speck that takes wishes. Long odds. I like him.
Nemuri joyful, other: I know Otto… he blinks when nobody is looking~
The astronomer: Would you sing her to sleep? I've had my hand on this switch since six.
Orika gentle, with Rui: You are humming, Rui.
Rui sulking, with Orika: That was the projector.
Nemuri gentle, with Orika: You take the tune… I take the yawn~
Orika joyful, with Nemuri: She yawns in the right key. She always does.
Rui gentle, with Nemuri: Two to one she's asleep before the last verse.
Nemuri gentle, sleep, with Rui: Mm… which one of us~
noise   switch
music   ends
weather ends
DisplayWindow False
Fade    True, Black, 1500
pause   2
You: (The stars go out, row by row, until it is quite dark. That is, nearly.)
The astronomer: Otto? But I've switched her off!
pause   1.5
music   tender
mood    First surprised
mood    Second surprised
Fade    False, Black, 1500
You: (He isn't a speck. He's a hole in the roof, and behind it there's a star.)
Orika joyful, crying: So somebody was up there, all that time.
Rui joyful, usual: Forty years of wishes, and he's real. The sky owes somebody a pony.
Nemuri joyful, usual: You see… he blinked~
The astronomer: The roofers are coming on Monday. I'll tell them to mend around him.
