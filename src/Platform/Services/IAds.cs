namespace Pelloria.Platform;

public enum AdKind
{
    /// <summary>Pays when it is seen to the end.</summary>
    Rewarded,

    BetweenLevels,

    Banner,
}

/// <summary>Whether there is a clip; if not, where the failure comes from, its code and its text.</summary>
public sealed record AdLoad(bool IsReady, string Domain = "", int Code = 0, string Text = "")
{
    /// <summary>Which load it was, for reports of faults.</summary>
    public string ResponseId { get; init; } = "";

    /// <summary>The advertising network from which it came.</summary>
    public string Adapter { get; init; } = "";
}

public enum AdResult
{
    /// <summary>Seen to the end.</summary>
    Earned,

    /// <summary>Closed early; a clip between levels always ends like this.</summary>
    Closed,
}

/// <summary>Clips and the banner.</summary>
public interface IAds
{
    /// <param name="kind">What is wanted.</param>
    /// <param name="unitId">What the network calls the place for it; empty where there is no network.</param>
    /// <param name="personal">The player has agreed to personalised advertising.</param>
    Task<AdLoad> Load(AdKind kind, string unitId, bool personal);

    /// <returns>How a clip has ended. For a banner there is nothing to wait for.</returns>
    Task<AdResult> Show(AdKind kind);

    void Hide(AdKind kind);
}
