using System.Diagnostics;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;
using Pelloria.Engine;
using Pelloria.Game;

namespace Pelloria.Desktop;

/// <summary>The window: feeds time and input into the stage and shows what is on it.</summary>
internal sealed class PlayWindow : Microsoft.Xna.Framework.Game
{
    /// <summary>How often the way to a picture is drawn, if only the picture at its end is wanted.</summary>
    private const int FramesBetweenLooks = 15;
    private const string IconPicture = "app-icon";
    private const int IconSize = 64;

    // The mouse's arrow: wide enough to be found on large screens, too.
    private const int ArrowsInScreen = 46,
        SmallestArrow = 18,
        LargestArrow = 46;

    // Nothing moves while another program has the focus: few looks are enough.
    private static readonly TimeSpan PausedFrame = TimeSpan.FromMilliseconds(50);

    // Old pictures can wait until the game has started.
    private static readonly TimeSpan TidyAfter = TimeSpan.FromSeconds(20);

    private readonly GraphicsDeviceManager graphics;
    private readonly StartOptions options;
    private readonly Stage stage;
    private readonly Action open;
    private readonly StepTimer timer;
    private readonly Measures measures;
    private SceneRenderer renderer = null!;
    private WindowInput input = null!;
    private SoundPlayer? sounds;
    private Task<Bitmap?>? icon,
        arrow;
    private int updates;
    private int picturesTaken;

    /// <summary>What the window shows may differ from the stage, or may have been covered.</summary>
    private bool needsRedraw;

    /// <summary>Its last size while it neither filled the screen nor was maximised.</summary>
    private (int Width, int Height) windowed;

    /// <summary>
    /// Some desktops tell the new size first, and a moment later that the window is maximised: one look more is needed.
    /// </summary>
    private (int Width, int Height) lastSeen;

    /// <summary>
    /// Its size when it was maximised last. Minimising makes the window library forget that it was: then the size
    /// tells.
    /// </summary>
    private (int Width, int Height) maximised;

    /// <summary>It was so before it filled the screen.</summary>
    private bool wasMaximised;

    /// <summary>Its size before a tool made it wide; none while it has its own.</summary>
    private (int Width, int Height)? narrow;

    /// <param name="options">How it was started.</param>
    /// <param name="stage">What it shows.</param>
    /// <param name="open">Opens the first scene as soon as there is a window.</param>
    internal PlayWindow(StartOptions options, Stage stage, Action open)
    {
        this.options = options;
        this.stage = stage;
        this.open = open;
        measures = new Measures(options.Measure);
        timer = new StepTimer(options.Speed);
        var (width, height) = windowed = lastSeen = options.Size ?? WindowSizes.Usual;
        graphics = new GraphicsDeviceManager(this)
        {
            PreferredBackBufferWidth = width,
            PreferredBackBufferHeight = height,
            GraphicsProfile = GraphicsProfile.HiDef,
            SynchronizeWithVerticalRetrace = true,
            PreferredDepthStencilFormat = DepthFormat.None,
        };
        // The steps are counted here: they must not follow the screen's rate, nor the library's idea of lateness.
        IsFixedTimeStep = false;
        InactiveSleepTime = TimeSpan.Zero;
        IsMouseVisible = true;
        Window.AllowUserResizing = true;
        Window.Title = "Pelloria";
    }

    /// <summary>Asked in every frame. The player has started the game again: this window should come forward.</summary>
    internal Func<bool> ComesForward { get; init; } = () => false;

    internal bool StartsAgain { get; private set; }

    protected override void LoadContent()
    {
        measures.Mark("window");
        // The window library keeps the screen on, as for a film: also of a game that somebody has left open.
        SystemWindow.SDL_EnableScreenSaver();
        renderer = new SceneRenderer(GraphicsDevice, options.PictureFolder);
        (stage.TextMeasure, stage.View.LastCompleteFrame) = (renderer.TextMeasure, 0);
        StartSounds();
        input = new WindowInput(Window, stage);
        input.Listen();
        LendToGame();
        if (options.Size is null && DeviceScreen.IsFullScreen)
            FillScreen(true);
        Activated += (_, _) => Focus(true);
        Deactivated += (_, _) => Focus(false);
        SystemWindow.WhenUncovered(() => needsRedraw = true);
        Resize();
        if (options.FullScript() is { } script)
            stage.Service<InputService>().Script = new InputScript(stage, script);
        open();
        measures.Mark("scene");
        icon = Task.Run(() => renderer.DrawAlone(IconPicture, IconSize));
        Task.Delay(TidyAfter).ContinueWith(_ => renderer.Cache.Tidy(), TaskScheduler.Default);
    }

    private void StartSounds()
    {
        if (!options.Mute)
            sounds = new SoundPlayer();
        stage.Service<SoundService>().Output = options.SoundLog is { } log
            ? new SoundLog(stage, new StreamWriter(log) { AutoFlush = true }, sounds)
            : sounds;
        sounds?.Prepare();
    }

    /// <summary>The game knows no window: what it needs of one is handed to it here.</summary>
    private void LendToGame()
    {
        Clipboard.Output = SystemWindow.Copy;
        Clipboard.Input = SystemWindow.Paste;
        DeviceScreen.Window = new ProgramWindow
        {
            FillScreen = FillScreen,
            Widen = Widen,
            SetCursor = picture => arrow = Task.Run(() => renderer.DrawAlone(picture, ArrowWidth())),
            Close = Exit,
        };
        UserProfile.GiveBackMemory = SystemMemory.GiveBackGarbage;
    }

    protected override void Update(GameTime gameTime)
    {
        var steps = timer.WaitForSteps();
        // What was pressed during the wait counts in this step, not in the next one.
        SystemWindow.SDL_PumpEvents();
        // Countdowns follow the real clock. A program that runs by itself counts steps, however slow the machine is.
        if (options.LeaveAfter is null && !options.Creator)
            stage.PassRealTime(timer.Missed);
        updates++;
        if (ComesForward())
            SystemWindow.ComeForward(Window.Handle);
        Resize();
        for (; steps > 0 && !IsOver; steps--)
        {
            stage.Step();
            if (IsPictureDue)
                break;
        }

        sounds?.Update(stage.IsPaused);
        ShowDrawn(ref icon, drawn => SystemWindow.SetIcon(Window.Handle, drawn));
        ShowDrawn(ref arrow, SystemWindow.SetCursor);
        if (stage.IsPaused)
            Thread.Sleep(PausedFrame);
        else
            needsRedraw = true;
        if (IsFarFromEnd || !needsRedraw || IsMinimised)
            SuppressDraw();
    }

    /// <summary>The editor goes on without the focus, but nobody sees a minimised window.</summary>
    private bool IsMinimised => options.LeaveAfter is null && SystemWindow.IsMinimised(Window.Handle);

    /// <summary>The program runs by itself and its time is up.</summary>
    private bool IsOver => options.LeaveAfter is { } end && stage.RealTime >= end;

    /// <summary>
    /// Only the picture at the end is wanted, and that is still far off: now and then a look is enough to have
    /// everything ready. The last second is seen whole, because trails and the like gather what they show while they
    /// are looked at.
    /// </summary>
    private bool IsFarFromEnd =>
        options is { Picture: not null, Measure: false, Every: 0, LeaveAfter: { } end }
        && end - stage.RealTime > 1
        && updates % FramesBetweenLooks != 0;

    protected override void Draw(GameTime gameTime)
    {
        var start = Stopwatch.GetTimestamp();
        renderer.Draw(stage);
        if (renderer.IsComplete)
            stage.View.LastCompleteFrame = stage.Frame;
        // Drawings in the making, and what changed as the window lost the focus, are still to come.
        needsRedraw = !renderer.IsComplete || !stage.IsPaused;
        measures.Drawn(renderer, start);
        if (IsPictureDue && renderer.IsComplete)
            Screenshot.Save(GraphicsDevice, $"{Path.ChangeExtension(options.Picture, null)}-{++picturesTaken:00}.png");
        if (!IsOver)
            return;
        // Pictures that are still being drawn belong in it.
        if (options.Picture is { } file)
        {
            if (!renderer.IsComplete)
                return;
            Screenshot.Save(GraphicsDevice, file);
        }

        Exit();
    }

    private static void ShowDrawn(ref Task<Bitmap?>? drawing, Action<Bitmap> show)
    {
        if (drawing is not { IsCompleted: true })
            return;
        if (drawing.Result is { } drawn)
            show(drawn);
        drawing = null;
    }

    private static int ArrowWidth() =>
        Math.Clamp(WindowSizes.Screen.Height / ArrowsInScreen, SmallestArrow, LargestArrow);

    /// <summary>A picture that --every asks for is due.</summary>
    private bool IsPictureDue =>
        options is { Picture: not null, Every: > 0 } && stage.RealTime >= (picturesTaken + 1) * options.Every;

    private void Focus(bool focused)
    {
        // A window that never gets the focus never loses it either, so the game runs on there.
        // A program that runs by itself must not stop either.
        if (options.LeaveAfter is null && !options.Creator)
            stage.SetFocus(focused);
    }

    /// <summary>The screen keeps its own resolution, so other windows stay where they are.</summary>
    private void FillScreen(bool fill)
    {
        if (graphics.IsFullScreen == fill)
            return;
        if (fill)
        {
            wasMaximised = maximised == PresentSize;
            graphics.HardwareModeSwitch = false;
        }

        // Until the system tells of the new size, pictures would be laid out for the old one.
        var screen = GraphicsAdapter.DefaultAdapter.CurrentDisplayMode;
        (graphics.PreferredBackBufferWidth, graphics.PreferredBackBufferHeight) = fill
            ? (screen.Width, screen.Height)
            : windowed;
        graphics.IsFullScreen = fill;
        graphics.ApplyChanges();
        if (!fill && wasMaximised)
            SystemWindow.MaximiseAgain(Window.Handle);
    }

    /// <summary>
    /// A size that was asked for stays, and so does a window that fills the screen or is wide already.
    /// </summary>
    private void Widen(bool isWide)
    {
        if (options.Size is not null || graphics.IsFullScreen)
            return;
        if (isWide)
        {
            var before = PresentSize;
            if (before.Width > before.Height)
                return;
            narrow = before;
            SetSize(WindowSizes.Wide);
        }
        else if (narrow is { } earlier)
        {
            narrow = null;
            SetSize(earlier);
        }
    }

    private void SetSize((int Width, int Height) size)
    {
        (graphics.PreferredBackBufferWidth, graphics.PreferredBackBufferHeight) = size;
        graphics.ApplyChanges();
        // What opens next is laid out for the new shape at once.
        Resize();
    }

    /// <summary>
    /// Unsaved work, progress that no disk takes and a level that is being played are told of before they would be
    /// lost. A program that runs by itself has nobody to ask.
    /// </summary>
    protected override void OnExiting(object sender, ExitingEventArgs args)
    {
        var asksFirst = options.LeaveAfter is null && !StartsAgain;
        // Each of them may open its question, so the next one is asked only if those before let the window close.
        args.Cancel = asksFirst && !(GameEditor.MayClose() && SavingWatch.MayClose() && LevelScreen.TryClose());
        // It may be closed from outside, while another window has the focus: nothing moves then, and the question would
        // not be seen.
        if (args.Cancel)
            SystemWindow.ComeForward(Window.Handle);
        else
            base.OnExiting(sender, args);
    }

    /// <summary>This also closes the sound device.</summary>
    protected override void Dispose(bool disposing)
    {
        if (disposing)
            sounds?.ShutDown();
        base.Dispose(disposing);
    }

    /// <summary>Leaves without a question, so that the program can start anew.</summary>
    internal void StartAgain()
    {
        StartsAgain = true;
        Exit();
    }

    private void Resize()
    {
        var size = GraphicsDevice.PresentationParameters;
        if (size.BackBufferWidth <= 0 || size.BackBufferHeight <= 0)
            return;
        needsRedraw |= stage.View.Pixels != new System.Numerics.Vector2(size.BackBufferWidth, size.BackBufferHeight);
        stage.View.Resize(size.BackBufferWidth, size.BackBufferHeight);
        if (graphics.IsFullScreen)
            return;
        if (SystemWindow.IsMaximised(Window.Handle))
            maximised = PresentSize;
        else if (maximised != PresentSize)
            (windowed, lastSeen) = (lastSeen, PresentSize);
    }

    private (int Width, int Height) PresentSize => (Window.ClientBounds.Width, Window.ClientBounds.Height);
}
