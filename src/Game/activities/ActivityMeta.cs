namespace Ostrel.Game;

/// <summary>What is known of a limited activity. The names are the keys of the stored list.</summary>
public class ActivityMeta
{
    public int id_;
    public string name_ = null!;
    public long start_time_;
    public long end_time_;
    public string url_ = null!;
    public string hash_ = null!;
    public string file_name_ = null!;
}
