namespace Ostrel;

/// <summary>Asks <see cref="NetPackUtil.putObj"/> to write a record with its tag and this stub id.</summary>
public class StubIDPtr(int vPara)
{
    public int v = vPara;
}
