namespace Ostrel;

/// <summary>One downloadable resource of an activity, in the client resource list.</summary>
[Record(0xB1F8DEA7)]
public sealed partial class ClientResourcePack
{
    public int id_; // id of the activity the resource belongs to
    public string name_; // name of the resource, compared with the activity's name
    public string url_;
    public string hash_; // digest that the downloaded file must match
    public long start_;
    public long end_;
    public long size_;
}
