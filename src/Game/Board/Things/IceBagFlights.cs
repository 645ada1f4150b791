using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Shows how cleared sweets fly into <see cref="IceBags"/>. The number on a bag falls as they land.</summary>
public sealed class IceBagFlights : ThingOnBoard
{
    /// <summary>Lets a copy of a sweet fly into a bag.</summary>
    /// <param name="units">How many sweets it counts for.</param>
    internal void Send(SceneObject sweet, SceneObject bag, int units)
    {
        if (Board.SweetCopies.Replace(sweet, FlightDepth, themed: true) is not { } copy)
            return;
        PendingFlights.Add(copy);
        SendInto(copy, bag.Position with { Z = FlightDepth }, scale: 0.7f, time: 0.5f, delay: 0, () =>
            Land(copy, bag, units)
        );
    }

    private void Land(SceneObject copy, SceneObject bag, int units)
    {
        if (Board.JarSplashes.TryBagSplash())
            StartClip(BoardClips.Instance.CollectorSplash);
        var shownNumber = bag == null ? null : bag.Find(ShownNumber);
        var number = shownNumber == null ? null : shownNumber.Get<TextView>();
        if (number != null)
            Board.IceBags.ChangeNumber(number, number.Text.ToIntOrDefault(0) - Math.Max(units, 1));
        if (copy == null)
            return;
        PendingFlights.Land(copy);
        ParticleSpawner.ParticlePool.Despawn(copy);
    }
}
