using System.Globalization;

namespace Ostrel.Engine;

/// <summary>
/// Shows records as rows, copies of one template, which the object's grid or table brings in order. In a grid that scrolls only the
/// rows in sight exist. A record keeps its row while it is in the list, so what is in view stays where it is when others come or go
/// above it. Rows are named by their places: 1, 2, 3.
/// </summary>
public sealed class RecordList : Component
{
    private readonly Dictionary<object, SceneObject> rows = new();
    private readonly Stack<SceneObject> spare = new();
    private object[] keys = [];
    private Action<SceneObject, int> fill = static (_, _) => { };
    private Extent? extent;
    private Area placedFor;

    public SceneObject? Row;

    /// <summary>How many records there are.</summary>
    public int Count => keys.Length;

    /// <summary>Until then the object's children are rows of their own.</summary>
    internal bool Filled { get; private set; }

    /// <summary>The row of a record, by its key; none while it is out of sight.</summary>
    public SceneObject? RowOf(object key) => rows.GetValueOrDefault(key);

    /// <summary>
    /// Shows these records and no others. The key tells which record is which when each answer of a server brings new objects; without
    /// one it is the record itself. A list of which nothing is left begins at its start again.
    /// </summary>
    public void Fill<T>(IEnumerable<T> records, Action<SceneObject, T> show, Func<T, object>? key = null)
    {
        var all = records.ToArray();
        fill = (row, i) => show(row, all[i]);
        Take(Array.ConvertAll(all, record => key?.Invoke(record) ?? record ?? new object()));
    }

    /// <summary>The same, for a component that every row has.</summary>
    public void Fill<T, TRow>(IEnumerable<T> records, Action<TRow, T> show, Func<T, object>? key = null) where TRow : class =>
        Fill(records, (row, record) => show(row.Get<TRow>() ?? throw new InvalidOperationException($"{row.Name} has no {typeof(TRow).Name}"), record), key);

    /// <summary>Gives the rows in sight their places; those that went out of it serve others.</summary>
    internal void Place(GridLayout grid)
    {
        extent ??= new SceneObject("Extent", Object).Add<Extent>();
        extent.Cover(grid.WholeOf(keys.Length));
        placedFor = Get<ScrollView>()?.Panel.Area ?? grid.WholeOf(keys.Length);
        var half = grid.Cell / 2;
        var seen = new Area(placedFor.Left - half.X, placedFor.Bottom - half.Y, placedFor.Right + half.X, placedFor.Top + half.Y);
        var inSight = new List<int>();
        for (var i = 0; i < keys.Length; i++)
        {
            if (seen.Contains(grid.PlaceOf(i, keys.Length)))
            {
                inSight.Add(i);
            }
        }

        foreach (var key in rows.Keys.Except(inSight.Select(i => keys[i])).ToArray())
        {
            PutAway(key);
        }

        foreach (var i in inSight)
        {
            var known = rows.ContainsKey(keys[i]);
            var (row, place) = (RowFor(i), grid.PlaceOf(i, keys.Length));
            if (known)
            {
                grid.Put(row, place);
            }
            else
            {
                row.LocalPosition = new Vector3(place, row.LocalPosition.Z);
            }
        }
    }

    protected internal override void OnEnabled()
    {
        if (Get<ScrollView>() is { } list)
        {
            list.Settled += Follow;
        }
    }

    protected internal override void OnDisabled()
    {
        if (Get<ScrollView>() is { } list)
        {
            list.Settled -= Follow;
        }
    }

    private void Follow()
    {
        if (Get<GridLayout>() is { } grid && placedFor != Get<ScrollView>()!.Panel.Area)
        {
            Place(grid);
        }
    }

    private void Take(object[] next)
    {
        var places = new Dictionary<object, int>();
        for (var i = 0; i < next.Length; i++)
        {
            // Equal records are told apart by their places.
            if (!places.TryAdd(next[i], i))
            {
                places.Add(next[i] = (next[i], i), i);
            }
        }

        var isNew = rows.Count > 0 && !rows.Keys.Any(places.ContainsKey);
        (keys, Filled) = (next, true);
        var grid = Get<GridLayout>();
        foreach (var (key, row) in rows.ToArray())
        {
            if (!places.TryGetValue(key, out var i))
            {
                PutAway(key);
                continue;
            }

            Show(row, i);
            if (grid != null)
            {
                row.LocalPosition = new Vector3(grid.PlaceOf(i, keys.Length), row.LocalPosition.Z);
            }
        }

        if (grid == null)
        {
            for (var i = 0; i < keys.Length; i++)
            {
                if (RowFor(i) is var row && row.Order != i)
                {
                    row.Order = i;
                }
            }

            Get<Arrangement>()?.LayOut();
        }

        if (isNew)
        {
            Get<ScrollView>()?.Reset();
        }
        else
        {
            Get<ScrollView>()?.Hold();
        }

        grid?.LayOut();
    }

    private SceneObject RowFor(int i)
    {
        if (rows.TryGetValue(keys[i], out var known) && known.Alive())
        {
            return known;
        }

        if (!spare.TryPop(out var row))
        {
            row = (Row ?? throw new InvalidOperationException($"{Name} has no template for rows")).Copy(parent: Object);
        }

        rows[keys[i]] = row;
        row.Active = true;
        Show(row, i);
        return row;
    }

    private void Show(SceneObject row, int i)
    {
        row.Name = (i + 1).ToString(CultureInfo.InvariantCulture);
        try
        {
            fill(row, i);
        }
        catch (Exception failure)
        {
            // One odd record doesn't hide the others.
            EngineLog.Exception(failure);
        }
    }

    private void PutAway(object key)
    {
        rows.Remove(key, out var row);
        if (!row.Alive())
        {
            return;
        }

        row.Active = false;
        spare.Push(row);
    }
}
