using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The decoration of the introductory level: pictures around the board, and stars that float over it.
/// </summary>
internal static class IntroDecoration
{
    // The parts have these names, by which they are found and removed.
    private const string PicturesPart = "intro",
        StarsPart = "starfloat";

    private const float PicturesDepth = -4.01f,
        StarsDepth = -5;

    private static SceneObject? Canvas => GameUIController.Instance.UICanvas;

    internal static void AddPictures(SceneObject board) =>
        Place(Templates.Load("Prefabs/intro")?.Spawn(board), PicturesPart, PicturesDepth);

    internal static void AddStars() =>
        Place(Templates.Load("Prefabs/starfloat")?.Spawn(Canvas, keepWorldTransform: true), StarsPart, StarsDepth);

    /// <summary>An introductory level may have left its parts behind.</summary>
    internal static void Remove(SceneObject board)
    {
        board.RemovePart(PicturesPart);
        Canvas.RemovePart(PicturesPart);
        Canvas.RemovePart(StarsPart);
    }

    private static void Place(SceneObject? part, string name, float depth)
    {
        if (part == null)
            return;
        part.Name = name;
        part.LocalPosition = new Vector3(0, 0, depth);
        part.LocalScale = Vector3.One;
    }
}
