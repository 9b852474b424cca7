namespace Ostrel;

/// <summary>A pair of texts, such as one property of an activity's goods.</summary>
[Record(0x7B497A34)]
public sealed partial class StringPairPack
{
    public string key_;
    public string value_;
}
