/*
 * Keeps one application with its row and does nothing else.
 */
namespace Ostrel.Game;

/// <summary>Holds an application.</summary>
public class ItemApplyData : Component
{
    [NoCaller("for rows that know no more of an applicant")]
    public ApplicationPack info { get; set; }
}
