namespace Ostrel.Battle;

/// <summary>How a battle went, read from the lines that it printed.</summary>
public sealed class Outcome
{
    /// <summary>What a fight did to the kings; health in percent, 0 for one who fell.</summary>
    public sealed record Fight(int Round, int[] Before, int[] After);

    private readonly Dictionary<string, string> result = [];

    public Outcome(IEnumerable<string> lines, bool swapped, bool failed)
    {
        Swapped = swapped;
        Failed = failed;
        (int Round, int[] Kings)? fight = null;
        foreach (var line in lines)
        {
            var words = line.Split(' ').Select(word => word.Split('=', 2)).Where(word => word.Length == 2).ToDictionary(word => word[0], word => word[1]);
            if (words.ContainsKey("result"))
            {
                result = words;
            }
            else if (words.TryGetValue("kings", out var health))
            {
                int[] kings = [.. health.Split('/').Select(int.Parse)];
                if (fight is { } ended)
                {
                    Fights.Add(new Fight(ended.Round, ended.Kings, kings));
                }

                fight = (CommandLayer.RoundStep)int.Parse(words["step"]) is CommandLayer.RoundStep.Battle or CommandLayer.RoundStep.PK ? (int.Parse(words["round"]), kings) : null;
            }
        }
    }

    public bool Swapped { get; }

    public bool Failed { get; }

    public List<Fight> Fights { get; } = [];

    public string Winner => result.GetValueOrDefault("result", "none");

    public int Rounds => int.Parse(result.GetValueOrDefault("rounds", "0"));
}
