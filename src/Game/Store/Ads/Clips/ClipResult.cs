namespace Pelloria.Game;

/// <summary>How an advertising clip with a reward has ended.</summary>
public enum ClipResult
{
    Completed = 0,
    Failed = 1,
}
