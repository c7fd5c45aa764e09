title   Picnic for Fifty

place   park
weather rain
noise   rain, goes on
music   tender
enter   Kuko middle, worried
Kuko worried: Fifty portions! Fifty invitations! It's only a tiny bit wet!
You: (It is a quarter past one. The invitations said noon. I eat my third portion, and then, because she is looking, my fourth.)
Kuko sad, other: One has come. That's not nobody. That's one!
noise   phone rings
You: (Behind the trees a tram has stopped. It isn't a stop. The driver rings the bell.)
pause   1
You: Kuko. How many people fit into a tram?
Kuko surprised, surprise: Forty-eight.
weather ends
music   bright
You: (They come across the lawn, with newspapers on their heads. The driver carries the punchbowl that nobody has ordered.)
Kuko joyful, usual, crying, jumping: Forty-eight, and you, and me! Hello hello! Mind the cake!
