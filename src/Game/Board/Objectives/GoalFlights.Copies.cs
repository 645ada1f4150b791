using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// The copies that fly in place of sweets. A sweet itself goes back to the spare ones as soon as it is cleared. The
/// copies come from a pool, and go back to it clean, so that the next flight finds them as they were.
/// </summary>
public sealed partial class GoalFlights
{
    /// <summary>
    /// The template of the copies in the pool. It is called after one sweet, and gets the picture of any.
    /// </summary>
    private const string CopyTemplate = "Candy_1";

    /// <summary>The trail that a copy draws behind it.</summary>
    internal const string SmokeTrail = "ice cold smoke-green";

    /// <summary>A copy with a trail, in front of the board.</summary>
    internal SceneObject? FlyingCopy(SceneObject piece, string picture)
    {
        var copy = CopyInPlaceOf(piece, FlightDepth);
        if (copy == null)
            return null;
        ResetCopy(copy);
        SetPicture(copy, picture);
        AddTrail(copy);
        return copy;
    }

    /// <param name="themed">Whether the themed colour of the level has its own picture.</param>
    internal SceneObject? SmallCopy(SceneObject piece, float depth, bool themed)
    {
        var copy = CopyInPlaceOf(piece, depth);
        if (copy == null)
            return null;
        copy.LocalScale = Vector3.One;
        SetPicture(copy, themed ? Board.SweetPicture(piece.Colour()) : PieceNames.SweetName(piece.Colour()));
        return copy;
    }

    /// <summary>The sweet itself is hidden: two of them would be seen until it is among the spares.</summary>
    private SceneObject? CopyInPlaceOf(SceneObject piece, float depth)
    {
        var place = Board.GatheredSweets.TakePlaceOf(piece) with { Z = depth };
        var copy = ParticleSpawner.ParticlePool.Spawn(CopyTemplate, position: place);
        if (copy != null && piece.Get<Visual>() is { } picture)
            picture.Enabled = false;
        return copy;
    }

    /// <summary>A copy that shows another picture in the piece's colour, such as a key.</summary>
    /// <param name="pictureEnding">What follows "Candy_n" in the picture's name.</param>
    internal SceneObject? CopyInColour(PieceHit hit, string pictureEnding)
    {
        var place = hit.Piece.Position with { Z = FlightDepth };
        var copy = ParticleSpawner.ParticlePool.Spawn(CopyTemplate, position: place);
        if (copy == null)
            return null;
        SetPicture(copy, PieceNames.NamePrefix + hit.ColourText + pictureEnding);
        copy.SetLayer(FlightLayer, withChildren: true);
        copy.LocalScale = Vector3.One;
        ShowOwnPicture(hit.Piece, false);
        return copy;
    }

    internal static void AddTrail(SceneObject copy)
    {
        var trail = ParticleSpawner.ParticlePool.Spawn(SmokeTrail, copy);
        if (trail != null)
            trail.LocalPosition = new Vector3(0, 0, 0.001f);
        copy.SetLayer(FlightLayer, withChildren: true);
    }

    /// <summary>Stops a copy, and takes back what flights have done to its look.</summary>
    internal static void ResetCopy(SceneObject copy)
    {
        Tween.Stop(copy);
        copy.LocalScale = Vector3.One;
        copy.LocalAngles = Vector3.Zero;
        var picture = copy.Get<BoardSprite>();
        if (picture != null)
            picture.Color = Color.White;
    }

    /// <summary>Back to the pool, without its trail.</summary>
    internal static void ReturnCopy(SceneObject copy)
    {
        foreach (var trail in copy.Children)
            ParticleSpawner.ParticlePool.Despawn(trail);
        ResetCopy(copy);
        copy.Name = CopyTemplate;
        ParticleSpawner.ParticlePool.Despawn(copy);
    }
}
