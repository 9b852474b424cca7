namespace Ostrel;

/// <summary>One value of a command's payload, with its tag.</summary>
public class BeanValueInfo
{
    public BeanValueType type;

    // Nothing when a received record could not be made.
    public object? value;

    public BeanValueInfo()
    {
    }

    public BeanValueInfo(BeanValueType t, object? v)
    {
        type = t;
        value = v;
    }
}
