Console.Error.WriteLine("The game server has no services yet.");
return 1;
