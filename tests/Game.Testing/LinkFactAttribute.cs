using Xunit;

namespace Pelloria.Testing;

/// <summary>A test that needs a link to a folder. On Windows not everybody may make one; it says so then.</summary>
public sealed class LinkFactAttribute : FactAttribute
{
    private static readonly string? Fault = FindFault();

    public LinkFactAttribute() => Skip = Fault;

    private static string? FindFault()
    {
        var folder = Directory.CreateTempSubdirectory("pelloria-link-");
        // Only an attempt shows it.
        try
        {
            return Directory.CreateSymbolicLink(Path.Combine(folder.FullName, "link"), folder.FullName).Exists
                ? null
                : "No links can be made here";
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return $"No links can be made here: {e.Message}";
        }
        finally
        {
            folder.Delete(true);
        }
    }
}
