using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Places the buttons with which the player can play on: for coins, for a clip, with the wheel. They stand below the
/// text, with equal gaps. When one of them is hidden, the others close the gap.
/// </summary>
public sealed partial class RescueScreen
{
    /// <summary>Half the height of the text above the buttons.</summary>
    private const float HalfOfText = 22;

    /// <summary>The least height between two buttons, if each has a row of its own.</summary>
    private const float LeastGap = 14;

    /// <summary>The scale of buttons that have to share a row.</summary>
    private const float SmallScale = 0.7f;

    private void StackButtons()
    {
        if (Content == null || Content.Find("txt-content") is not { } text)
            return;
        var main = Content.Require("btn-playon");
        var others = Array.FindAll([Content.Require("btn-watch"), Content.Require("Spin")], button =>
            button.ActiveSelf
        );
        SceneObject[] all = [main, .. others];
        var room = RoomForButtons(Content);
        var isTight = all.Sum(button => HeightOf(button) + LeastGap) > room;

        // If there is no room for a row each, the others share one, and are smaller.
        List<(SceneObject[] Buttons, float Height)> rows = [([main], HeightOf(main))];
        if (isTight)
            rows.Add((others, HeightOf(others[0]) * SmallScale));
        else
            rows.AddRange(others.Select(button => ((SceneObject[])[button], HeightOf(button))));

        PlaceAcross(others, main.AnchoredPosition.X, isTight ? SmallScale : 1, sharesRow: isTight && others.Length > 1);
        // Counted from the text, because a wide window has moved text and buttons down alike.
        PlaceBelow(text.AnchoredPosition.Y - HalfOfText, room, rows);
    }

    /// <summary>Spreads the rows over the room below a height, with equal gaps.</summary>
    private static void PlaceBelow(float top, float room, List<(SceneObject[] Buttons, float Height)> rows)
    {
        var gap = (room - rows.Sum(row => row.Height)) / rows.Count;
        foreach (var (buttons, height) in rows)
        {
            // Half a gap is above each row, the other half below it.
            var middle = top - gap / 2 - height / 2;
            foreach (var button in buttons)
                button.AnchoredPosition = button.AnchoredPosition with { Y = middle };
            top -= gap + height;
        }
    }

    private static float HeightOf(SceneObject button) => button.Rect!.Size.Y;

    /// <summary>The height between the text and the lower edge of the window.</summary>
    private static float RoomForButtons(SceneObject content)
    {
        // From the upper edge of the window, or of its light ground if there is a stage above that, to the middle of
        // the text.
        const float textWithoutStage = 84,
            textBelowStage = 34;
        // Under the button of the wheel may hang the time until the next free turn.
        const float edge = 26,
            edgeWithTimer = 38;
        var stage = content.Require<WindowFrame>().StageDepth;
        var textDepth = stage > 0 ? stage + textBelowStage : textWithoutStage;
        var hasTimer = content.Find("Spin/SpinTimer") is { ActiveInTree: true };
        return content.Rect!.Size.Y - textDepth - HalfOfText - (hasTimer ? edgeWithTimer : edge);
    }

    /// <summary>Places two buttons beside each other if they share a row, and otherwise each in the middle.</summary>
    private static void PlaceAcross(SceneObject[] buttons, float middle, float scale, bool sharesRow)
    {
        const float beside = 130;
        foreach (var (place, button) in buttons.Index())
        {
            button.LocalScale = new Vector3(scale, scale, 1);
            // The first to the left, the second to the right.
            var aside = sharesRow ? (place * 2 - 1) * beside : 0;
            button.AnchoredPosition = new Vector2(middle + aside, button.AnchoredPosition.Y);
        }
    }
}
