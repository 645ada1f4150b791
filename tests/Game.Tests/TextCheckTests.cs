using System.Text.RegularExpressions;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests;

public sealed partial class TextCheckTests : StageTest
{
    [Fact]
    public void Every_text_that_is_asked_for_is_written()
    {
        var asked = Files(SourceCheck.Folder(), "*.cs")
            .SelectMany(code => InCode().Matches(code))
            .Concat(
                Files(ContentFolder.At("templates"), "*.tpl").SelectMany(template => InTemplates().Matches(template))
            )
            .SelectMany(match => match.Groups["id"].Captures)
            .Select(id => id.Value)
            .ToHashSet();
        Assert.Contains("txtYou", asked);
        Assert.Contains("txt_quitTitle", asked);
        Assert.Equal([], asked.Where(id => LocaleManager.Instance.GetText(id).Length == 0).Order());
    }

    private static IEnumerable<string> Files(string folder, string kind) =>
        Directory.EnumerateFiles(folder, kind, SearchOption.AllDirectories).Select(File.ReadAllText);

    [GeneratedRegex(
        """(?:TextById|(?:LocaleManager\.Instance|LocaleExtensions|locale|texts)\.Get(?:Formatted)?Text|ShowMessage)\((?:\w+, )?"(?<id>[^"]+)"(?:, "(?<id>[^"]+)")?"""
    )]
    private static partial Regex InCode();

    [GeneratedRegex("""(?:[tT]extId|use Interface/(?:PillButton|Window)\b.* id)=(?<id>[^\s{"]+)""")]
    private static partial Regex InTemplates();
}
