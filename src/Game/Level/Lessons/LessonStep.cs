using System.Numerics;
using System.Text.Json.Serialization;

namespace Pelloria.Game;

/// <summary>
/// One step of a lesson: the player reads a text, and as a rule makes a swap or uses a power. Lists of cells are names
/// such as "4_2,4_3": row and column from 0, no blanks.
/// </summary>
public sealed class LessonStep
{
    /// <summary>Only tells something: no cell can be touched, the button says OK.</summary>
    [JsonPropertyName("isHint")]
    public bool IsHint;

    [JsonPropertyName("isTextBox")]
    public bool HasTextBox = true;

    [JsonPropertyName("_TextBox")]
    public LessonText TextBox = new();

    /// <summary>
    /// A hand shows the swap of the first two work cells. It comes out of the text box, so there must be one.
    /// </summary>
    [JsonPropertyName("isHandAnim")]
    public bool HasHand;

    public LessonMode Mode;

    /// <summary>Cells whose sweets stay bright in the darkness.</summary>
    [JsonPropertyName("CandyHLlist")]
    public string BrightSweets = "";

    /// <summary>Cells whose tiles stay bright, with their jelly or stone.</summary>
    [JsonPropertyName("BlockHLlist")]
    public string BrightTiles = "";

    /// <summary>
    /// The only cells that can be touched. With a power the hand shows the first one, and all can be touched.
    /// </summary>
    [JsonPropertyName("WorkBlocks")]
    public string WorkCells = "";

    /// <summary>
    /// The power that the step teaches, free of charge, in place of a swap: a number from <see cref="PowerIds"/>, or 0.
    /// </summary>
    public int Power;

    /// <summary>What the card of that power says here, where it does something else than later.</summary>
    [JsonPropertyName("CardTextID")]
    public string CardTextId = "";

    /// <summary>The step has a button that ends the whole lesson.</summary>
    [JsonPropertyName("isSkipButton")]
    public bool HasSkipButton;

    // The files spell it so.
    [JsonPropertyName("SkpiButtonPossition")]
    public OrientedPlace SkipButtonPlace = new()
    {
        Portrait = new Vector2(190, -284),
        Landscape = new Vector2(440, -285),
    };
}

/// <summary>What the player does in a step.</summary>
public enum LessonMode
{
    [JsonStringEnumMemberName("swap")]
    Swap = 0,

    /// <summary>Taps reach the board. They do not end the step, so it needs a button.</summary>
    [JsonStringEnumMemberName("tap")]
    Tap = 1,
}
