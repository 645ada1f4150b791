using System.Xml.Linq;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Editor;

/// <summary>
/// The window for ice bags, which collect sweets: the designer types how many each of them takes.
/// </summary>
public sealed class IceBagWindowTests : PaintedLevelTest
{
    // The fields of their window, by their places on the screen. The first of a row says how many bags there are, the
    // others what each of them collects.
    private const float NumberOfBags = 30,
        FirstBag = 70,
        SecondBag = 117;

    private const float BagsOnBoard = 282;

    /// <summary>Deletes what stands in a field before something else is typed.</summary>
    private const string Delete = "\b";

    /// <summary>
    /// The window keeps the values until it is closed. The level gets them also if the whole program is closed: then
    /// the editor asks whether to save it.
    /// </summary>
    [Fact]
    public void Values_of_ice_bags_outlive_the_window()
    {
        Open("12");
        Place(LevelId.IceBags, 0, 0);
        Editor.Level.IceBagExitColumns = "0";
        Editor.Saver.Save();
        Press("Ice bags");
        Assert.True(TryCloseProgram(), "a window that was only opened has changed something");
        TypeAt(NumberOfBags, BagsOnBoard, Delete + "2");
        TypeAt(FirstBag, BagsOnBoard, "5");
        TypeAt(SecondBag, BagsOnBoard, "7");

        // The designer stays and types on, then closes the program after all.
        Assert.False(TryCloseProgram());
        Press("Cancel");
        TypeAt(SecondBag, BagsOnBoard, Delete + "8");
        Assert.False(TryCloseProgram());
        Press("Save");
        Assert.Equal("5@8", XDocument.Load(FileOf("12")).Root!.Element("ColorDiamond")!.Value);
    }

    /// <summary>A level may give one value for many bags: the others go by it.</summary>
    [Fact]
    public void Who_looks_into_the_ice_bags_changes_only_the_rows_he_types_in()
    {
        Open("12");
        const int blue = 1,
            red = 6;
        Editor.Level.HasThingsFromTop = true;
        LetBagsEnter(blue, bags: "1", value: "4");
        LetBagsEnter(red, bags: "99", value: "3");
        Editor.Saver.Save();
        Stage.Step();
        Press("Ok");
        Press("Ice bags");
        Assert.True(TryCloseProgram(), "a window that was only opened has changed something");
        TypeAt(FirstBag, BagsFromTop(blue), Delete + "7");
        Press("Menu");
        Editor.Saver.Save();
        Assert.Equal("7,3", XDocument.Load(FileOf("12")).Root!.Element("FromTop")!.Element("Counter")!.Value);
        Stage.Step();
        Press("Ok");
        Press("Ice bags");
        TypeAt(FirstBag, BagsFromTop(red), Delete + "5");
        Press("Menu");
        Editor.Saver.Save();
        Assert.Equal("7,5", XDocument.Load(FileOf("12")).Root!.Element("FromTop")!.Element("Counter")!.Value);

        void LetBagsEnter(int colour, string bags, string value)
        {
            var settings = Editor.Level.ThingsFromTop[FromTopId.IceBags + colour - 1];
            settings.IsOn = true;
            settings.Count = bags;
            settings.Counter = value;
        }
    }

    private static float BagsFromTop(int colour) => colour * 25 + 10;

    /// <summary>The designer closes the whole program.</summary>
    /// <returns>False if something would be lost: the program stays open, and asks what becomes of it.</returns>
    private bool TryCloseProgram()
    {
        var mayClose = GameEditor.MayClose();
        Stage.Step();
        return mayClose;
    }

    /// <summary>
    /// Types into the field at this place, which counts from the upper left corner of a screen of 480 by 320.
    /// </summary>
    private void TypeAt(float x, float y, string text)
    {
        // The window has 960 by 640 pixels, from its lower left corner.
        Tap(Stage.View.ToWorld(new(x * 2, 640 - y * 2)));
        foreach (var letter in text)
            Stage.Service<InputService>().Type(letter);
        Stage.Run(0.1f);
    }
}
