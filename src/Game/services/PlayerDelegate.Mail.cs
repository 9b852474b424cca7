namespace Ostrel.Game;

/// <summary>Events of the talk in the lobby's channels.</summary>
public partial class PlayerDelegate
{
    public delegate void TrumpetUsedResponse(int count);
    public delegate void WorldChartResponse(MessagePack msg, ChartPack chartPack);

    public TrumpetUsedResponse? trumpetUsedResponse;
    public WorldChartResponse? worldChartResponse;

    public void trumpetUsedRes(int count) => trumpetUsedResponse?.Invoke(count);

    /// <summary>A name may come with line breaks; a list has one line for it.</summary>
    public void worldChartRes(MessagePack msg, ChartPack chartPack)
    {
        chartPack.name_ = chartPack.name_?.Replace("\r", "").Replace("\n", "")!;
        worldChartResponse?.Invoke(msg, chartPack);
    }
}
