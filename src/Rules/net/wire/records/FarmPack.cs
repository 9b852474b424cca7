namespace Ostrel;

/// <summary>One field of the player's farm.</summary>
[Record(0x5FA6F1E2)]
public sealed partial class FarmPack
{
    public short clno_; // field number, from 1
    public int seedid_; // seed planted on the field; 0 = empty field
    public int remaintimes_; // harvests left from the planted seed
    public long lastupgradems_;
    public int remainsec_; // seconds until the fruit is ripe; 0 or less = ripe
    public long maturitytime_;
    public int fruitquantity_;
    public LinkedList<FarmStealPack> stealed_; // thefts from this field
    public int reducetime_;
}
