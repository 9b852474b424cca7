namespace Ostrel.Battles;

/// <summary>How a battle went, read from the lines that it printed.</summary>
public sealed class Outcome
{
    /// <summary>What a fight did to the kings; health in percent, 0 for one who fell.</summary>
    /// <param name="Fighters">What <see cref="Defence"/> says of the lanes; nothing for a PK.</param>
    /// <param name="Attackers">As for the fighters.</param>
    public sealed record Fight(int Round, int[] Before, int[] After, int[] Fighters, int[] Attackers);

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
                var kings = Numbers(health);
                if (fight is { } ended)
                {
                    Fights.Add(new Fight(ended.Round, ended.Kings, kings, Numbers(words.GetValueOrDefault("fighters")), Numbers(words.GetValueOrDefault("attackers"))));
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

    private static int[] Numbers(string? text) => text == null ? [] : [.. text.Split('/').Select(int.Parse)];
}
