namespace Ostrel.Battles;

/// <summary>How a battle went, read from the lines that it printed.</summary>
public sealed class Outcome
{
    /// <summary>What a fight did to the kings; health in percent, 0 for one who fell.</summary>
    /// <param name="Fighters">What <see cref="Defence"/> says of the lanes; nothing for a PK.</param>
    /// <param name="Attackers">As for the fighters.</param>
    /// <param name="Seconds">How long it took, in the battle's own time.</param>
    /// <param name="Troops">Gold in fighters, west and east, as it ended.</param>
    public sealed record Fight(int Round, int[] Before, int[] After, int[] Fighters, int[] Attackers, double Seconds, int[] Troops);

    private readonly Dictionary<string, string> result = [];

    public Outcome(IEnumerable<string> lines, bool swapped, bool failed)
    {
        Swapped = swapped;
        Failed = failed;
        (int Round, int[] Kings, int Frame)? fight = null;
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
                var frame = int.Parse(words["frame"]);
                if (fight is { } ended)
                {
                    Fights.Add(new Fight(ended.Round, ended.Kings, kings, Numbers(words.GetValueOrDefault("fighters")), Numbers(words.GetValueOrDefault("attackers")),
                        (double)(frame - ended.Frame) / FrameManager.kFixedFrameCount, Numbers(words["troops"])));
                }

                fight = (CommandLayer.RoundStep)int.Parse(words["step"]) is CommandLayer.RoundStep.Battle or CommandLayer.RoundStep.PK ? (int.Parse(words["round"]), kings, frame) : null;
            }
        }
    }

    public bool Swapped { get; }

    public bool Failed { get; }

    public List<Fight> Fights { get; } = [];

    public string Winner => result.GetValueOrDefault("result", "none");

    public int Rounds => int.Parse(result.GetValueOrDefault("rounds", "0"));

    /// <summary>As long as people would have played.</summary>
    public double Minutes => double.Parse(result.GetValueOrDefault("frames", "0")) / FrameManager.kFixedFrameCount / 60;

    private static int[] Numbers(string? text) => text == null ? [] : [.. text.Split('/').Select(int.Parse)];
}
