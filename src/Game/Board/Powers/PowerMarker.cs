using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The picture of a power grows over the cell where the power is about to go off.</summary>
internal static class PowerMarker
{
    /// <param name="time">Seconds for which the picture grows. Then it goes.</param>
    internal static IEnumerator<Wait> Show(Cell cell, string picture, float time)
    {
        const float depth = -7,
            fullSize = 1.25f;

        var marker = SweetCopies.Spawn(cell.Tile.Position with { Z = depth }, picture);
        if (marker != null)
        {
            SweetCopies.Reset(marker);
            marker.DoScale(fullSize, time).SetEase(Ease.OutBack);
        }

        yield return Wait.Seconds(time);
        if (marker != null)
            SweetCopies.Return(marker);
    }
}
