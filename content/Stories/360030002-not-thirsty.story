title   Not Thirsty

place   club room
music   cheeky
enter   Kuko middle, worried
Kuko worried: Sixty raisins! I've counted them twice! They're all here!
You: And what's wrong with them?
Kuko worried, other, drop: Rui has paid them BACK! And Chiyori has got her button! Who does that? Somebody who's moving OUT!
music   ends
mood    Kuko sad
pause   1
You: (We both look at the door. Rui's suitcase is standing beside it.)

place   rooftop
look    evening
music   tense
show    chair left, behind
MoveImage chair, -240, -70, 0
enter   Rui right, gentle, other
Rui gentle: That leaves you, boss. One lemonade, there on the chair, and we're quits.
You: I'm not thirsty.
Rui surprised: It's the hottest day of the year, and you've come up twelve floors. Ten to one you are.
You: (My tongue is a doormat.) I'll have it tomorrow.
Rui worried, usual, shaking: Can't be done. I never leave a debt open.
You: (That's what I'm counting on.)
pause   1.5
Rui determined: With ice.
You: No, thank you.
Rui determined, other: With a straw.
You: (It has stripes. She's playing for high stakes.)
Rui sulking, usual, anger: Two strawberries, boss. Last offer.
You: I can't stand strawberries.
music   ends
mood    Rui surprised
pause   2
Rui surprised: You ate a whole bowl of them on Sunday. Boss. You're bluffing.
pause   1
Rui worried, other: What do you think is in that suitcase?
You: …
pause   1.5
music   tender
Rui gentle, usual, blushing: Nothing. Since the spring. It's going up to the attic. There are eight up there already.
Rui sulking, blushing: But nobody puts her suitcase away in a house where she owes raisins.
mood    Rui surprised, blushing
You: (I drink the lemonade in one go. I eat the strawberries. I'd eat the straw, if it counted.)
Rui joyful, other: Quits. With the whole house.
pause   2
Rui worried, usual, blushing: There's a draught, boss. Lend me a coin.
