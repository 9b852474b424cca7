namespace Ostrel;

/// <summary>A part of a battle record that names its fields in the order of the bytes.</summary>
public interface IRecorded
{
    void exchange(RecordStream stream);
}
