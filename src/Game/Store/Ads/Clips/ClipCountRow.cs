namespace Pelloria.Game;

/// <summary>
/// The cloud's row that counts advertising clips over all players. <see cref="ClipCounts"/> raises its columns, after
/// which the fields are named.
/// </summary>
public sealed class ClipCountRow
{
    /// <summary>The row's key: always "ConditionalAds".</summary>
    public string ConditionTitle = "";

    /// <summary>Players for whom the makers have switched clips on.</summary>
    public int TotalAffectedUsers;

    /// <summary>Players who can see clips.</summary>
    public int UsersAvailableForAds;

    public int TotalAdCompleted,
        TotalAdFailed;

    /// <summary>The game never raises this column.</summary>
    public int TotalAdClicked;

    /// <summary>Completed and failed clips together.</summary>
    public int TotalButtonClicked;
}
