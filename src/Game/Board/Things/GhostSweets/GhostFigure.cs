using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// What players see of the <see cref="GhostSweets"/>: the figure of a ghost. Some specials that are made of ghosts keep
/// the figure as a costume. Names of parts and effects come from earlier seasons, such as Easter.
/// </summary>
internal static class GhostFigure
{
    /// <summary>The figure, below its piece.</summary>
    internal const string Name = "ghost";

    /// <summary>Its parts: the picture of a ghost, and that of a special, which is shown in its place.</summary>
    private const string GhostPicture = "Christmas_objects",
        SpecialPicture = "img";

    private const int LookCount = 5;

    /// <summary>
    /// Which of five trails the ghosts of this level leave. Their pictures have these numbers, too, but all look alike.
    /// It outlives the board, for each level takes the next one.
    /// </summary>
    internal static int LookNumber { get; private set; }

    /// <summary>Called for each level that is read.</summary>
    internal static void ChangeLook() => LookNumber = LookNumber < LookCount ? LookNumber + 1 : 1;

    /// <summary>Whether a piece is a ghost, or a special in the costume of one.</summary>
    internal static bool IsOn(SceneObject? piece) => HasChild(piece, Name);

    internal static void AddTo(SceneObject piece)
    {
        var ghost = ReplacePicture(piece, "GamePlay/ghost", Name, Vector3.Zero);
        if (ghost == null)
            return;
        ghost.ShowPart(SpecialPicture, false);
        if (ghost.Find(GhostPicture) is not { } part || part.Get<GhostWobble>() is not { } wobble)
            return;
        wobble.SetLook(LookNumber);
        wobble.StartWobbling();
    }

    /// <summary>A ghost has become a special, and shows the picture of that instead of its own.</summary>
    internal static void ShowSpecial(SceneObject piece, string picture)
    {
        if (piece.Find(Name) is not { } ghost)
            return;
        ghost.ShowPart(GhostPicture, false);
        if (ghost.Find(SpecialPicture) is not { } image)
            return;
        image.SetActive(true);
        SetPicture(image, picture);
        image.LocalPosition = image.LocalAngles = Vector3.Zero;
    }

    internal static void RemoveFrom(SceneObject piece) => EngineObject.Destroy(piece.Find(Name));

    /// <summary>A ghost is collected, and leaves a trail where it was.</summary>
    internal static void ShowTrail(SceneObject piece)
    {
        if (!IsOn(piece))
            return;
        var inFront = piece.Position with { Z = -1 };
        GhostParticleSpawner.ParticlePool.Spawn("Easter_trail_" + FormatNumber(LookNumber), position: inFront);
    }
}
