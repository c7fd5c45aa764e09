guest   The projectionist
pair    Chiyori Kuko Nemuri

place   hall, night
music   cheeky
enter   First left, stage
enter   Second right, stage
The projectionist: Our best film has lost its sound. You'd have to be the count, the countess, and the horse.
Chiyori joyful: One is the countess! It is not even acting!
Kuko joyful, note, with Chiyori: I'm the count! Hello hello, Countess!
Kuko joyful, note, with Nemuri: I'm the count! Hello hello! And who's the countess?
Nemuri gentle: I'll be the horse… it sleeps standing up~
noise   switch
look    memory
You: (The film flickers. The count has crossed nine rivers, and there's snow on his hat.)
Chiyori sad, other: You have come back! You may kneel! Not THERE! That is the horse!
Kuko determined, other: I've ridden for nine nights! Is there any soup left?
Nemuri gentle, other: Neigh~
music   ends
noise   switch
look    ends
The projectionist: And there it stops. The last reel is lost. Nobody knows how it ends.
You: (The screen is white. Four hundred people look at it, as if it might still think of something.)
Chiyori determined, with Kuko: The countess forgives him!
Kuko determined, with Chiyori: After supper!
Chiyori determined, with Nemuri: They ride into the sunset!
Nemuri worried, with Chiyori: The horse is tired… they walk~
Kuko joyful, with Nemuri: The count gives the horse a bun!
Nemuri surprised, with Kuko: And the horse says thank you… nobody expected that~
pause   1
The projectionist: My grandmother was the countess. She never told me. "It was worth the wait", she said.
pause   1.5
music   tender
Chiyori gentle, usual, crying: She waves. And he turns round. They do, if one waves long enough.
Kuko gentle, usual: They sit down. There's one plate too many. And then somebody knocks!
Nemuri gentle, usual: It doesn't end… she has only closed her eyes~
pause   1.5
noise   applause
You: (They're sold out until the spring. Nobody has seen the same ending twice.)
