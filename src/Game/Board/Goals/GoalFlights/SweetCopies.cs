using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// The copies that fly in place of sweets. A sweet itself goes back to the spare ones as soon as it is cleared. The
/// copies come from a pool, and go back to it clean, so that the next flight finds them as they were.
/// </summary>
public sealed class SweetCopies : BoardPart
{
    /// <summary>
    /// The template of the copies in the pool. It is called after one sweet, and gets the picture of any.
    /// </summary>
    internal const string CopyTemplate = "Candy_1";

    /// <summary>The trail that a copy draws behind it.</summary>
    internal const string SmokeTrail = "ice cold smoke-green";

    // ---- Taking a copy from the pool ----

    /// <summary>Hides a sweet, and puts a copy in its place.</summary>
    /// <param name="depth">Z of the copy: the lower, the nearer to the player.</param>
    /// <param name="themed">
    /// In some seasons one colour has other pictures. True copies them, false always shows the usual sweet.
    /// </param>
    internal SceneObject? Replace(SceneObject sweet, float depth, bool themed)
    {
        var colour = sweet.Colour();
        return SpawnInPlaceOf(
            sweet,
            depth,
            themed ? Board.SeasonSweets.PictureOf(colour) : PieceNames.SweetName(colour)
        );
    }

    /// <summary>Hides a sweet, and puts a copy with a trail in its place, in front of the board.</summary>
    internal SceneObject? ReplaceWithTrail(SceneObject sweet)
    {
        var copy = SpawnInPlaceOf(sweet, FlightDepth, PieceNames.SweetName(sweet.Colour()));
        if (copy == null)
            return null;
        Reset(copy);
        AddTrail(copy);
        return copy;
    }

    private SceneObject? SpawnInPlaceOf(SceneObject sweet, float depth, string picture)
    {
        // A copy of the sweet may be under way already, to a special that its match makes.
        var lastSeenAt = Board.GatheredSweets.RemoveCopyOf(sweet);
        var copy = Spawn(lastSeenAt with { Z = depth }, picture);
        if (copy != null && sweet.Get<Visual>() is { } hidden)
            hidden.Enabled = false;
        return copy;
    }

    /// <summary>Hides a piece such as a key, and puts a copy of it in its place, in front of the board.</summary>
    /// <param name="pictureEnding">What follows "Candy_n" in the picture's name.</param>
    internal static SceneObject? ReplacePiece(PieceHit hit, string pictureEnding)
    {
        var place = hit.Piece.Position with { Z = FlightDepth };
        var copy = Spawn(place, PieceNames.NamePrefix + hit.ColourText + pictureEnding);
        if (copy == null)
            return null;
        copy.SetLayer(FlightLayer, withChildren: true);
        ShowPicture(hit.Piece, isShown: false);
        return copy;
    }

    internal static SceneObject? Spawn(Vector3 place, string picture)
    {
        var copy = ParticleSpawner.ParticlePool.Spawn(CopyTemplate, position: place);
        if (copy == null)
            return null;
        copy.LocalScale = Vector3.One;
        SetPicture(copy, picture);
        return copy;
    }

    internal static void AddTrail(SceneObject copy)
    {
        var trail = ParticleSpawner.ParticlePool.Spawn(SmokeTrail, copy);
        if (trail != null)
            trail.LocalPosition = new Vector3(0, 0, 0.001f);
        copy.SetLayer(FlightLayer, withChildren: true);
    }

    /// <summary>
    /// The colour of the sweet for which a copy flies; 0 if it flies for something else. Its picture tells that: the
    /// sweet itself may be on the board again in another colour.
    /// </summary>
    internal static int ColourOf(SceneObject copy)
    {
        var picture = copy.Get<BoardSprite>();
        if (picture == null)
            return 0;
        for (var colour = 1; colour <= ColourBag.ColourCount; colour++)
            if (picture.Sprite.Contains(PieceNames.SweetName(colour)))
                return colour;
        return 0;
    }

    // ---- Back to the pool ----

    internal static void Return(SceneObject copy)
    {
        // Its trail hangs below it.
        List<SceneObject> parts = [.. copy.Children];
        foreach (var part in parts)
            ParticleSpawner.ParticlePool.Despawn(part);
        Reset(copy);
        copy.Name = CopyTemplate;
        ParticleSpawner.ParticlePool.Despawn(copy);
    }

    /// <summary>Stops a copy, and takes back what flights have done to its look.</summary>
    internal static void Reset(SceneObject copy)
    {
        Tween.Stop(copy);
        copy.LocalScale = Vector3.One;
        copy.LocalAngles = Vector3.Zero;
        var picture = copy.Get<BoardSprite>();
        if (picture != null)
            picture.Color = Color.White;
    }
}
