using System.Text.Json;
using Ostrel;
using Ostrel.Game;
using Ostrel.Referee;

// Computes fights for a server: each job and each result is a line. The argument is the folder of the server's assets.
Device.AssetFolder = args[0];
using var jobs = new StreamReader(Console.OpenStandardInput());
using var results = new StreamWriter(Console.OpenStandardOutput()) { AutoFlush = true };

// Whatever else wants to say something says it to the server's log.
Console.SetOut(Console.Error);
ComputerBattle.loadTables();
while (jobs.ReadLine() is { } line)
{
    using var fight = new JudgedFight(JsonSerializer.Deserialize<FightJob>(line));
    results.WriteLine(JsonSerializer.Serialize(fight.Play()));
}
