/*
 * Passes a received list of records to whoever has set getRecordsResponse on the shared Instance,
 * which is made at first use; without a handler nothing happens.
 */
namespace Ostrel;

/// <summary>Events of the recorded battles.</summary>
public partial class RecordDelegate
{
    public delegate void GetRecordsResponse(LinkedList<RecordPack> records);

    private static RecordDelegate? ins_;

    public GetRecordsResponse? getRecordsResponse;

    public static RecordDelegate Instance => ins_ ??= new RecordDelegate();

    public void getRecordsRes(LinkedList<RecordPack> records) => getRecordsResponse?.Invoke(records);
}
