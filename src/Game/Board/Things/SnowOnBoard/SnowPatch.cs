using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What the snow on one cell remembers. <see cref="SnowOnBoard"/> lays and breaks it.</summary>
public sealed class SnowPatch : Component
{
    /// <summary>The code that the cell gets back when the snow is gone.</summary>
    public int OriginalCode { get; private set; }

    public int LayersLeft { get; private set; }

    /// <summary>
    /// This piece lies where a frozen line has crossed an older one. It shows no edges until its neighbours go.
    /// </summary>
    public bool IsCrossing { get; private set; }

    public void Cover(int originalCode, bool isCrossing) =>
        (OriginalCode, LayersLeft, IsCrossing) = (originalCode, SnowOnBoard.AllLayers, isCrossing);

    public void RemoveLayer() => LayersLeft--;
}
