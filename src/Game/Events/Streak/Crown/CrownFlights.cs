using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Lets pictures fly to cells of the board, from the place where the crown for wins in a row appears: the specials that
/// the crown brings, and the bombs of a <see cref="Combo"/>.
/// </summary>
public sealed class CrownFlights : BoardPart
{
    /// <summary>A picture that will fly to a cell. It begins at the crown's place, a little aside by chance.</summary>
    private static SceneObject? SpawnAtCrown()
    {
        // A special of no kind yet: the callers give it its picture.
        const string template = "Power-6";
        const float farthestAside = 0.55f,
            belowMiddle = 0.5f,
            depth = -6;
        var aside = Chance.Range(-farthestAside, farthestAside);
        var place = PlayCentre + new Vector3(aside, -belowMiddle, depth);
        return ParticleSpawner.ParticlePool.Spawn(template, position: place);
    }

    /// <summary>A bomb on its way to the cell where it will go off.</summary>
    internal IEnumerator<Wait> SendBomb(Cell cell)
    {
        const float flight = 0.8f;
        if (SpawnAtCrown() is not { } bomb)
            yield break;
        SetPicture(bomb, "Bomb");
        var way = bomb.Add<RewardFlight>();
        way.TimeToTravel = flight;
        way.StartAnimation(bomb.Position, cell.Tile.Position with { Z = bomb.Position.Z });
        PlaySound(BoardClips.Instance.CrownPowerWhoosh);
        yield return Wait.Seconds(flight);
        Destroy(way);
        ParticleSpawner.ParticlePool.Despawn(bomb);
    }

    /// <summary>A special flies to its cell, and takes the place of the sweet there.</summary>
    internal void SendSpecial(Cell cell, int power)
    {
        const float soundDelay = 0.3f;
        var sweet = cell.Piece!;
        if (SpawnAtCrown() is not { } flying)
            return;
        SetPicture(flying, PictureOf(power, sweet.PlainName()));
        var target = sweet.Position with { Z = flying.Position.Z };
        flying.GetOrAdd<CrownSpecialFlight>().StartAnimation(flying.Position, target, cell, power, sweet.Colour());
        PlaySound(BoardClips.Instance.CrownPowerWhoosh, soundDelay);
    }

    /// <param name="sweet">The name of the plain sweet whose colour the special has.</param>
    private static string PictureOf(int power, string sweet) =>
        power switch
        {
            SpecialType.StripeUp => sweet + "_Stripe_Up",
            SpecialType.StripeSide => sweet + "_Stripe_Side",
            SpecialType.Wrapper => sweet + "_Wrapper",
            SpecialType.RocketSquare => sweet + "_SqM",
            SpecialType.ColourBomb => "butterflyMain",
            _ => throw new ArgumentOutOfRangeException(nameof(power), power, "A crown brings no such special"),
        };
}
