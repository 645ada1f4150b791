using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Places the buttons with which the player can play on after a loss: for coins, for a clip, with the wheel. They stand
/// below the text, with equal gaps. When one of them is hidden, the others close the gap.
/// </summary>
internal static class RescueButtons
{
    /// <summary>Half the height of the text above the buttons.</summary>
    private const float HalfOfText = 22;

    /// <summary>The least height between two buttons, if each has a row of its own.</summary>
    private const float LeastGap = 14;

    /// <summary>The scale of buttons that have to share a row.</summary>
    private const float SmallScale = 0.7f;

    /// <summary>One or two buttons beside each other.</summary>
    private sealed record ButtonRow(SceneObject[] Buttons, float Scale = 1)
    {
        internal float Height => Buttons[0].Rect!.Size.Y * Scale;
    }

    /// <param name="content">The block of the window that has the text and the buttons.</param>
    internal static void Stack(SceneObject content)
    {
        if (content.Find("txt-content") is not { } text)
            return;
        var main = content.Require("btn-playon");
        var others = Array.FindAll([content.Require("btn-watch"), content.Require("Spin")], button =>
            button.ActiveSelf
        );
        List<ButtonRow> rows = [.. others.Prepend(main).Select(button => new ButtonRow([button]))];
        var room = RoomForButtons(content);
        var isRoomForAll = rows.Sum(row => row.Height + LeastGap) <= room;
        if (!isRoomForAll)
            rows = [new ButtonRow([main]), new ButtonRow(others, SmallScale)];

        foreach (var row in rows.Skip(1))
            PlaceAcross(row, main.AnchoredPosition.X);
        // Counted from the text, because a wide window has moved text and buttons down alike.
        PlaceBelow(text.AnchoredPosition.Y - HalfOfText, room, rows);
    }

    /// <summary>Spreads the rows over the room below a height, with equal gaps.</summary>
    private static void PlaceBelow(float top, float room, List<ButtonRow> rows)
    {
        var gap = (room - rows.Sum(row => row.Height)) / rows.Count;
        foreach (var row in rows)
        {
            // Half a gap is above each row, the other half below it.
            var middle = top - gap / 2 - row.Height / 2;
            foreach (var button in row.Buttons)
                button.AnchoredPosition = button.AnchoredPosition with { Y = middle };
            top -= gap + row.Height;
        }
    }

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

    /// <summary>Places one button in the middle, or two to the left and right of it.</summary>
    private static void PlaceAcross(ButtonRow row, float middle)
    {
        const float aside = 130;
        float[] places = row.Buttons.Length == 2 ? [middle - aside, middle + aside] : [middle];
        foreach (var (button, place) in row.Buttons.Zip(places))
        {
            button.LocalScale = new Vector3(row.Scale, row.Scale, 1);
            button.AnchoredPosition = button.AnchoredPosition with { X = place };
        }
    }
}
