using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Places the buttons with which the player can play on after a loss: for coins, for a clip, with the wheel. They stand
/// below the text, with equal gaps. When one of them is hidden, the others close the gap.
/// </summary>
/// <remarks>
/// <code>
/// +---------------+
/// |     text      |
/// |    [coins]    |
/// |    [clip]     |     where this is too high, the last two are smaller, and share a row: [clip] [wheel]
/// |    [wheel]    |
/// +---------------+
/// </code>
/// </remarks>
internal static class RescueButtons
{
    /// <summary>From the middle of the text down to the room for the buttons.</summary>
    private const float TextToButtons = 22;

    /// <summary>The least height that each row needs besides its button.</summary>
    private const float MinGap = 14;

    /// <summary>The scale of buttons that have to share a row.</summary>
    private const float SmallScale = 0.7f;

    /// <summary>One button in the middle, or two small ones beside each other.</summary>
    private sealed record ButtonRow(SceneObject[] Buttons, float Scale = 1)
    {
        internal float Height => Buttons[0].Rect!.Size.Y * Scale;
    }

    /// <param name="content">The block of the window that has the text and the buttons.</param>
    internal static void Stack(SceneObject content)
    {
        if (content.Find("txt-content") is not { } text)
            return;
        var room = RoomForButtons(content);
        var coins = new ButtonRow([content.Require("btn-playon")]);
        // Buttons for a clip and for the wheel, as far as they are shown.
        var others = Array.FindAll([content.Require("btn-watch"), content.Require("Spin")], one => one.ActiveSelf);
        var otherRows = ChooseRows(others, room: room - coins.Height - MinGap);
        foreach (var row in otherRows)
            PlaceAcross(row, coins.Buttons[0].AnchoredPosition.X);
        // Counted from the text, because a wide window has moved text and buttons down alike.
        PlaceBelow(text.AnchoredPosition.Y - TextToButtons, room, [coins, .. otherRows]);
    }

    /// <summary>Each button has its own row. If there is no room for that, they share one.</summary>
    private static ButtonRow[] ChooseRows(SceneObject[] buttons, float room)
    {
        if (buttons.Length == 0)
            return [];
        ButtonRow[] ownRows = [.. buttons.Select(button => new ButtonRow([button]))];
        var hasRoom = ownRows.Sum(row => row.Height + MinGap) <= room;
        return hasRoom ? ownRows : [new ButtonRow(buttons, SmallScale)];
    }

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

    /// <summary>Spreads the rows over the room below a height, with equal gaps.</summary>
    private static void PlaceBelow(float top, float room, ButtonRow[] rows)
    {
        var gap = (room - rows.Sum(row => row.Height)) / rows.Length;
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
        // As in Interface/RescueContent.tpl and UIScreeens/RescueScreen.tpl: how far the middle of the text is below
        // the upper edge of the light ground, or of the whole window if that has no stage.
        const float textOnGround = 34,
            textWithoutStage = 84;
        // What stays free at the lower edge. Under the button of the wheel may hang the time until the next free turn.
        const float lowerRim = 26,
            rimWithTimer = 38;

        var stage = content.Require<WindowFrame>().StageDepth;
        var middleOfText = stage > 0 ? stage + textOnGround : textWithoutStage;
        var hasTimer = content.Find("Spin/SpinTimer") is { ActiveInTree: true };
        var rim = hasTimer ? rimWithTimer : lowerRim;
        return content.Rect!.Size.Y - middleOfText - TextToButtons - rim;
    }
}
