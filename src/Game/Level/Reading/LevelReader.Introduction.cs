using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Adds the decoration of the introductory level: pictures around the board, and stars that float over it.
/// </summary>
public partial class LevelReader
{
    // The parts have these names, by which they are found and removed.
    private const string IntroPart = "intro",
        StarsPart = "starfloat";

    private const float IntroDepth = -4.01f,
        StarsDepth = -5,
        StarsDelay = 0.2f;

    /// <summary>An introductory level may have left its parts behind.</summary>
    private static void RemoveIntroduction(SceneObject board)
    {
        var canvas = GameUIController.Instance.UICanvas;
        board.RemovePart(IntroPart);
        canvas.RemovePart(IntroPart);
        canvas.RemovePart(StarsPart);
    }

    private void AddIntroduction(SceneObject board)
    {
        var introduction = Templates.Load("Prefabs/intro")?.Spawn(board);
        if (introduction != null)
        {
            introduction.Name = IntroPart;
            introduction.LocalPosition = new Vector3(0, 0, IntroDepth);
            introduction.LocalScale = Vector3.One;
        }

        CallLater(nameof(AddFloatingStars), StarsDelay);
    }

    /// <summary>Stars float over the introductory level.</summary>
    public void AddFloatingStars()
    {
        var stars = Templates
            .Load("Prefabs/starfloat")
            ?.Spawn(GameUIController.Instance.UICanvas, keepWorldTransform: true);
        if (stars == null)
            return;
        stars.Name = StarsPart;
        stars.LocalPosition = new Vector3(0, 0, StarsDepth);
        stars.LocalScale = Vector3.One;
    }
}
