using System.Globalization;
using System.Xml;
using System.Xml.Linq;
using Pelloria.Engine;
using static Pelloria.Game.EditorControls;

namespace Pelloria.Game;

/// <summary>
/// Asks for a code before the level editor can be used, if it is older than the one published on the test server.
/// </summary>
internal sealed class VersionGate(GameEditor editor)
{
    internal const string Title = "Old Level Editor Detected !  \n Please update level editor to latest version. :)";

    /// <summary>The editor's own version.</summary>
    private const decimal Version = 8.4m;

    /// <summary>The file of the test server that names the newest version.</summary>
    private const string ConfigPath = "/and-apk/Vexa/Match3Levels/Config.xml";

    /// <summary>The setting that remembers the code, as a <see cref="CodeProof"/>.</summary>
    private const string PasswordKey = "Password";

    private bool remembersCode;
    private string enteredCode = "";

    /// <summary>Whether the editor can be used: it is not too old, or somebody has entered the code.</summary>
    internal bool IsUnlocked { get; private set; } = true;

    private static string UnlockCode => KeyManager.Instance.GetText("EditorUnlockCode", "4718");

    /// <summary>For editions whose makers share a test server. This one never calls it.</summary>
    internal IEnumerator<Wait> Check()
    {
        remembersCode = CodeProof.IsOf(UnlockCode, Settings.GetText(PasswordKey));
        enteredCode = remembersCode ? UnlockCode : "";
        var answer = TestServer.Get(ConfigPath);
        yield return Wait.Until(answer);
        if (answer.Result is { } text)
            LockIfOld(text);
    }

    /// <param name="config">The file that names the newest version. One that can't be read changes nothing.</param>
    internal void LockIfOld(string config)
    {
        try
        {
            var newest = XDocument.Parse(config).Descendants("version").FirstOrDefault()?.Attribute("name")?.Value;
            if (decimal.TryParse(newest, NumberStyles.Number, CultureInfo.InvariantCulture, out var version))
                IsUnlocked = Version >= version;
        }
        catch (XmlException e)
        {
            Log.Warn($"The editor's configuration can't be read: {e.Message}");
        }
    }

    internal void Draw()
    {
        Label(10, 40, "Still want to use editor? Enter unlock code to use it!", width: 300);
        Field(60, 65, ref enteredCode, width: 100, most: 10);
        var isRight = enteredCode == UnlockCode;
        if (isRight)
            Toggle(170, 65, " Remember Me!", ref remembersCode, width: 120);
        // Whoever gives up doesn't lose the work.
        if (Button(55, 100, "Ok, Thanks.", width: 100))
            editor.Saving.Save();
        if (Button(170, 100, "Continue", width: 100) && isRight)
            Unlock();
    }

    private void Unlock()
    {
        IsUnlocked = true;
        editor.Session.Load();
        if (remembersCode)
            Settings.SetText(PasswordKey, CodeProof.Make(enteredCode));
        else
            Settings.Delete(PasswordKey);
    }
}
