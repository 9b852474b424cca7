namespace Ostrel;

/// <summary>An ordered list of typed values, the payload of an alert message to the screens.</summary>
public class UIList
{
    public interface IValue;

    public class ValueImplment<T>(T value) : IValue
    {
        public T value_ = value;
    }

    public List<IValue> list = [];

    public int Count => list.Count;

    /// <summary>Appends a value; an absent object is left out, so the list may be shorter than its calls.</summary>
    public void setProperty<T>(T? value)
    {
        if (value != null)
        {
            list.Add(new ValueImplment<T>(value));
        }
    }

    public T getProperty<T>(int index) => ((ValueImplment<T>)list[index]).value_;

    public void clear() => list.Clear();
}
