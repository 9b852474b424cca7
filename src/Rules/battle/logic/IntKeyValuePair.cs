namespace Ostrel;

/// <summary>A monster's id and the logic frame in which a lasting effect last hit it.</summary>
public struct IntKeyValuePair(int key, int value)
{
    public int key = key;
    public int value = value;
}
