using System.Text.RegularExpressions;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests;

/// <summary>The game's code and templates ask for texts by their ids: every id needs a text.</summary>
public sealed partial class TextCheckTests : StageTest
{
    [Fact]
    public void Every_text_that_is_asked_for_is_written()
    {
        var askedInCode = Files(SourceCheck.Folder(), "*.cs").SelectMany(code => InCode().Matches(code));
        var askedInTemplates = Files(ContentFolder.At("templates"), "*.tpl")
            .SelectMany(template => InTemplates().Matches(template));
        var asked = askedInCode
            .Concat(askedInTemplates)
            .SelectMany(match => match.Groups["id"].Captures)
            .Select(id => id.Value)
            .ToHashSet();

        // The search works: it finds an id of the code, and one of a template.
        Assert.Contains("txtYou", asked);
        Assert.Contains("txt_quitTitle", asked);
        Assert.Equal([], asked.Where(id => LocaleManager.Instance.GetText(id).Length == 0).Order());
    }

    /// <summary>The contents of all files of this kind.</summary>
    private static IEnumerable<string> Files(string folder, string kind) =>
        Directory.EnumerateFiles(folder, kind, SearchOption.AllDirectories).Select(File.ReadAllText);

    /// <summary>
    /// Finds calls such as texts.GetText("txtYou"), and ShowMessage("txt_error", "msg_internet") with two ids. A new
    /// method that takes the id of a text has to be added here.
    /// </summary>
    [GeneratedRegex(
        """(?:TextById|(?:LocaleManager\.Instance|LocaleExtensions|locale|texts)\.Get(?:Formatted)?Text|ShowMessage)\((?:\w+, )?"(?<id>[^"]+)"(?:, "(?<id>[^"]+)")?"""
    )]
    private static partial Regex InCode();

    /// <summary>Finds settings such as textId=txt_play, and the ids that buttons and windows are given.</summary>
    [GeneratedRegex("""(?:[tT]extId|use Interface/(?:PillButton|Window)\b.* id)=(?<id>[^\s{"]+)""")]
    private static partial Regex InTemplates();
}
