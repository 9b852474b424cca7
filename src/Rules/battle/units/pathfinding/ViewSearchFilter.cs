namespace Ostrel;

/// <summary>Decides which units a search may return.</summary>
public interface ViewSearchFilter
{
    /// <summary>True drops the candidate. The squared distance is the search's measure, shortened by half a body radius.</summary>
    bool ignore(AstarObjInView objFound, long distSqrMagnitude);
}
