using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A sign over the game that tells of the cloud, such as "wait". All of them lie ready on the canvas.
/// </summary>
/// <param name="name">The sign's name in the template of the canvas.</param>
internal sealed class CanvasSign(string name)
{
    private SceneObject? found;

    internal bool IsShown
    {
        get
        {
            var sign = Find();
            return sign != null && sign.ActiveInTree;
        }
    }

    internal void ShowOnTop()
    {
        var sign = Find();
        if (sign == null)
            return;
        sign.SetActive(true);
        sign.SetLastSibling();
    }

    internal void Hide()
    {
        var sign = Find();
        if (sign != null)
            sign.SetActive(false);
    }

    /// <returns>Null as long as there is no canvas, which the main scene makes.</returns>
    private SceneObject? Find()
    {
        var canvas = GameUIController.HasInstance ? GameUIController.Instance.UICanvas : null;
        if (found == null && canvas != null)
            found = canvas.Find(name);
        return found;
    }
}
