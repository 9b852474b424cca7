namespace Ostrel;

/// <summary>Which part of a long list an answer carries.</summary>
[Record(0x861911A7)]
public sealed partial class PagePack
{
    public int curpage_;
    public int pagesize_;
    public int totalcount_; // entries in the whole list
}
