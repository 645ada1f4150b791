using Pelloria.Engine;
using Pelloria.Game.Tests.Levels;
using Xunit;

namespace Pelloria.Game.Tests.Editor;

/// <summary>A designer who only looks into the windows of the editor changes nothing.</summary>
public sealed class LookingAroundTests : EditorTest
{
    public static TheoryData<string> Samples =>
        [
            .. Directory
                .GetFiles(SampleLevelTests.Folder, "*.xml")
                .Select(path => Path.GetFileName(path))
                .Order(StringComparer.Ordinal),
        ];

    [Theory]
    [MemberData(nameof(Samples))]
    public void Looking_around_changes_nothing(string file)
    {
        File.Copy(Path.Combine(SampleLevelTests.Folder, file), FileOf("12"));
        Open("12");
        foreach (var screen in Enum.GetValues<EditorWindowId>())
        {
            Editor.Open(screen);
            Stage.Run(0.35f);

            // Each window has one of these buttons. Some lead to the panel only by way of other windows.
            for (var presses = 0; presses < 5 && Editor.Screen != EditorWindowId.Panel; presses++)
                Press(Texts(Editor.Object).Contains("Menu") ? "Menu" : "Back");
            Assert.True(GameEditor.MayClose(), $"{screen} has changed something");
        }
    }
}
