using System.Globalization;
using System.Security.Cryptography;
using System.Xml;
using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>An editor older than the one published on the test server asks for a code before it goes on.</summary>
public sealed partial class GameEditor
{
    /// <summary>The editor's own version.</summary>
    public const decimal Version = 8.4m;

    private const string ConfigPath = "/and-apk/Vexa/Match3Levels/Config.xml", PasswordKey = "Password";
    private const int SaltBytes = 16, ProofBytes = 32, Rounds = 100_000;

    private bool isCreatorUpdated = true, doSavePassword;
    private string EntertedunlockCode = "";

    private static string UnlockCode => KeyManager.Instance.GetFieldValue_string("EditorUnlockCode", "4718");

    public bool IsCreatorUpdated => isCreatorUpdated;

    public IEnumerator<Wait> CheckEditorVersion()
    {
        doSavePassword = Proves(Settings.GetText(PasswordKey), UnlockCode);
        EntertedunlockCode = doSavePassword ? UnlockCode : "";
        var answer = TestServer.Get(ConfigPath);
        yield return Wait.Until(answer);
        if (answer.Result is { } text) CompareVersion(text);
    }

    /// <summary>What is no version leaves everything as it is.</summary>
    public void CompareVersion(string config)
    {
        try
        {
            var newest = XDocument.Parse(config).Descendants("version").FirstOrDefault()?.Attribute("name")?.Value;
            if (decimal.TryParse(newest, NumberStyles.Number, CultureInfo.InvariantCulture, out var version)) isCreatorUpdated = Version >= version;
        }
        catch (XmlException e)
        {
            Log.Warn($"The editor's configuration can't be read: {e.Message}");
        }
    }

    private void UpdateCreator()
    {
        Label(10, 40, 300, "Still want to use editor? Enter unlock code to use it!");
        Field(60, 65, 100, ref EntertedunlockCode, 10);
        var isRight = EntertedunlockCode == UnlockCode;
        if (isRight) Toggle(170, 65, 120, ref doSavePassword, " Remember Me!");
        if (Press(55, 100, 100, "Ok, Thanks.")) SaveThisLevel();
        if (!Press(170, 100, 100, "Continue") || !isRight) return;
        isCreatorUpdated = true;
        LoadLevel();
        if (doSavePassword) Settings.SetText(PasswordKey, Proof(EntertedunlockCode, RandomNumberGenerator.GetBytes(SaltBytes)));
        else Settings.Delete(PasswordKey);
    }

    /// <summary>Shows that somebody knew the code, without telling it.</summary>
    private static string Proof(string code, byte[] salt) =>
        Convert.ToHexString(salt) + Convert.ToHexString(Rfc2898DeriveBytes.Pbkdf2(code, salt, Rounds, HashAlgorithmName.SHA256, ProofBytes));

    public static bool Proves(string proof, string code) =>
        proof.Length == 2 * (SaltBytes + ProofBytes) && proof == Proof(code, Convert.FromHexString(proof.AsSpan(0, 2 * SaltBytes)));
}
