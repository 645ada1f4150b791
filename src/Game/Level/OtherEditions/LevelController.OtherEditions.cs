using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What the animations of other editions of the game call when they end. No animation of this edition does.
/// </summary>
public partial class LevelController
{
    /// <summary>Gives an object its usual size, angle and colour back.</summary>
    public void ResetLook(SceneObject? sceneObject)
    {
        if (sceneObject == null)
            return;
        sceneObject.LocalScale = Vector3.One;
        sceneObject.LocalAngle = 0;
        var picture = sceneObject.Get<BoardSprite>();
        if (picture != null)
            picture.Color = Color.White;
    }

    public void RotateWire(SceneObject cell) => cell.LocalAngle = Chance.Range(0, 180);

    public void ResetDepth(SceneObject piece) => piece.LocalPosition = piece.LocalPosition with { Z = 0 };
}
