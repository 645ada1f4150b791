using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game.Tests;

/// <summary>
/// Base of tests that need a player: a data folder of their own, a profile, and restarts of the game.
/// </summary>
public abstract class ProfileTest : StageTest
{
    /// <summary>UserData.xml gives a new player so many of each power.</summary>
    protected static readonly int PowersAtStart = NewPlayer.Hammers;

    protected ProfileTest()
        : base(Options(out var folder)) => Folder = folder;

    protected string Folder { get; }

    protected static UserProfile Profile => UserProfile.Instance;

    protected SteppedClock Time => (SteppedClock)Stage.DeviceClock;

    private static StageOptions Options(out string folder)
    {
        folder = Directory.CreateTempSubdirectory("pelloria-profile-").FullName;
        return StageOptions.Test with { DataFolder = folder };
    }

    /// <summary>Ids of the powers that a new player has.</summary>
    protected static int[] AllPowers { get; } =
    [.. typeof(PowerIds).GetFields().Select(field => (int)field.GetRawConstantValue()!)];

    protected string PathOf(string file) => Path.Combine(Folder, file);

    /// <summary>Makes the profile and lets it load.</summary>
    protected virtual void Start()
    {
        new SceneObject("UserProfile").Add<UserProfile>();
        Stage.Run(1);
    }

    protected void Restart(Action? whileClosed = null)
    {
        var now = Time.UtcNow;
        Stage.Dispose();
        whileClosed?.Invoke();
        Stage = new Stage(StageOptions.Test with { DataFolder = Folder, Clock = new SteppedClock(now) });
        Start();
    }

    protected void Write(string file, string xml) => File.WriteAllText(PathOf(file), xml);

    protected XDocument Read(string file)
    {
        PlayerFiles.Current.Flush();
        return XDocument.Parse(DataEncryptor.Decrypt(File.ReadAllText(PathOf(file))));
    }

    protected XElement LevelRow(int level, string file = "LevelData.xml") =>
        Read(file).Root!.Elements("level").Single(row => row.Attribute("LevelNo")?.Value == level.ToString());

    /// <summary>The stored coins, or another value of the player's file.</summary>
    protected string StoredValue(string element = "Gold", string file = "UserData.xml") =>
        Read(file).Root!.Element(element)!.Attribute("value")!.Value;

    public override void Dispose()
    {
        base.Dispose();
        DeleteFolder(Folder);
    }
}
