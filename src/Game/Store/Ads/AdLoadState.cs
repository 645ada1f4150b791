namespace Pelloria.Game;

/// <summary>How far the advertising service has come with the next clip or banner of one kind.</summary>
internal enum AdLoadState
{
    NotRequested,

    /// <summary>The service has not answered yet.</summary>
    Requested,

    /// <summary>The clip or banner can be shown at once.</summary>
    Loaded,
}
