using System.Text.RegularExpressions;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests;

public sealed partial class TextCheckTests : StageTest
{
    [Fact]
    public void Every_text_that_is_asked_for_is_written()
    {
        var asked = Files(SourceCheck.Folder(), "*.cs").SelectMany(code => InCode().Matches(code))
            .Concat(Files(ContentFolder.At("templates"), "*.tpl").SelectMany(template => InTemplates().Matches(template)))
            .SelectMany(match => match.Groups["id"].Captures).Select(id => id.Value).ToHashSet();
        Assert.Contains("txtYou", asked);
        Assert.Contains("txt_quitTitle", asked);
        Assert.Equal([], asked.Where(id => LocaleManager.instance.GetTextFromID(id).Length == 0).Order());
    }

    private static IEnumerable<string> Files(string folder, string kind) =>
        Directory.EnumerateFiles(folder, kind, SearchOption.AllDirectories).Select(File.ReadAllText);

    [GeneratedRegex("""(?:TextWithID|TextFromID|ShowMessage)\((?:\w+, )?"(?<id>[^"]+)"(?:, "(?<id>[^"]+)")?""")]
    private static partial Regex InCode();

    [GeneratedRegex("""(?:txtID|use Interface/(?:PillButton|Window)\b.* id)=(?<id>[^\s{"]+)""")]
    private static partial Regex InTemplates();
}
