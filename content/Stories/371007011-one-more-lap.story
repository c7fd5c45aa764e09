title   One More Lap
guest   The boy

place   sports field
music   bright
noise   running
enter   Kazane left, running, joyful
Kazane joyful, jumping: Charity run! Fifty laps! Done! New record!
You: (There is one more runner on the track. He is seven, and he has been on his first lap for a long time.)
The boy: I'm stopping. Everybody's gone home.
music   ends
mood    Kazane surprised
pause   1
Kazane determined, other: Gone? I'm here! I've got a lap left!
You: You've just done fifty.
Kazane determined, usual: I've miscounted! Happens! Go!
noise   running
music   tender
move    Kazane right, slowly
You: (Kazane never miscounts. She runs in front of him, backwards, so that he has a face to run to.)
move    Kazane far right, slowly
pause   1.5
The boy: I'm… overtaking… you!
noise   running
move    Kazane left, quickly
Kazane surprised, surprise: You ARE! What's your time?
pause   1
noise   cheer
You: (He wins by four seconds. I'm holding the watch, and I'd swear to it in court.)
Kazane joyful, jumping, crying: Second place! Again!
