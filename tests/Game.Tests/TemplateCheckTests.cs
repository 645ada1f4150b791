using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests;

/// <summary>
/// Templates name pictures, sounds, texts and classes of the game: none of these names may lead nowhere.
/// </summary>
public sealed class TemplateCheckTests : StageTest
{
    [Fact]
    public void Everything_that_the_templates_name_exists()
    {
        var faults = TemplateCheck.Run();
        Assert.True(faults.Count == 0, $"{faults.Count} faults\n" + string.Join('\n', faults));
    }

    [Fact]
    public void Every_template_can_be_made()
    {
        // What a template lacks shows in an exception. Whatever they do once they are active has tests of its own.
        foreach (var path in Templates.All)
            EngineObject.Destroy(Templates.Load(path)!.Spawn(active: false));
        Stage.Step();
    }
}
