using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The picture of a power grows over the cell where the power is about to go off.</summary>
internal static class PowerMarker
{
    /// <param name="time">Seconds until the picture has grown, and is gone.</param>
    internal static IEnumerator<Wait> Show(Cell cell, string picture, float time)
    {
        const float depth = -7,
            fullSize = 1.25f;

        var place = cell.Tile.Position with { Z = depth };
        var marker = ParticleSpawner.ParticlePool.Spawn(SweetCopies.CopyTemplate, position: place);
        if (marker != null)
        {
            SweetCopies.Reset(marker);
            Board.SetPicture(marker, picture);
            marker.LocalScale = Vector3.One;
            marker.DoScale(fullSize, time).SetEase(Ease.OutBack);
        }

        yield return Wait.Seconds(time);
        if (marker != null)
            SweetCopies.Return(marker);
    }
}
