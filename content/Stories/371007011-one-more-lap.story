title   One More Lap
guest   The boy

place   sports field
music   bright
noise   running
enter   Kazane left, running, joyful
Kazane joyful: Charity run! Fifty laps! I'm through! New record!
You: (There is one more runner on the track. He is about nine, and he has been on his second lap for a long time.)
The boy: I'm giving up. Everybody's finished.
music   ends
pause   1
Kazane determined, other: Who says so? I've got one left!
You: You have just done fifty.
Kazane joyful, usual: Exactly! So I'm warm!
music   tender
You: (She runs in front of him. Backwards, so that he sees a face. She runs more slowly than I have ever seen anybody run.)
pause   1.5
The boy: I'm… faster… than you!
Kazane joyful, jumping, crying: You are! By four seconds! Again!
