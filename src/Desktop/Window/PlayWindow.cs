using System.Diagnostics;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;
using Pelloria.Engine;
using Pelloria.Game;

namespace Pelloria.Desktop;

/// <summary>The window: feeds time and input into the stage and shows what is on it.</summary>
internal sealed class PlayWindow : Microsoft.Xna.Framework.Game
{
    // Nothing moves while another program has the focus: few looks are enough.
    private static readonly TimeSpan PausedFrame = TimeSpan.FromMilliseconds(50);

    // Old pictures can wait until the game has started.
    private static readonly TimeSpan CacheTrimDelay = TimeSpan.FromSeconds(20);

    private readonly StartOptions options;
    private readonly Stage stage;
    private readonly Action openFirstScene;
    private readonly StepTimer timer;
    private readonly Measures measures;
    private readonly WindowShape shape;
    private readonly UnattendedRun unattended;

    // LoadContent makes these two before the first frame.
    private SceneRenderer renderer = null!;
    private WindowPictures pictures = null!;

    /// <summary>None for a program that was started without sound.</summary>
    private SoundPlayer? sounds;

    /// <summary>
    /// The window may not show what is on the stage now. It is so while the game runs, when the window gets another
    /// size or was covered, and as long as drawings are missing. Only <see cref="Draw"/> clears it.
    /// </summary>
    private bool needsRedraw;

    /// <param name="options">How it was started.</param>
    /// <param name="stage">What it shows.</param>
    /// <param name="openFirstScene">Called as soon as there is a window.</param>
    internal PlayWindow(StartOptions options, Stage stage, Action openFirstScene)
    {
        this.options = options;
        this.stage = stage;
        this.openFirstScene = openFirstScene;
        measures = new Measures(options.Measure);
        timer = new StepTimer(options.Speed);
        unattended = new UnattendedRun(options, stage);
        var size = options.Size ?? WindowSizes.Default;
        shape = new WindowShape(Window, MakeGraphics(size), size);
        // The steps are counted here: they must not follow the screen's rate, nor the library's idea of lateness.
        IsFixedTimeStep = false;
        InactiveSleepTime = TimeSpan.Zero;
        IsMouseVisible = true;
        Window.AllowUserResizing = true;
        Window.Title = BuildSettings.GameName;
    }

    private GraphicsDeviceManager MakeGraphics((int Width, int Height) size) =>
        new(this)
        {
            PreferredBackBufferWidth = size.Width,
            PreferredBackBufferHeight = size.Height,
            GraphicsProfile = GraphicsProfile.HiDef,
            SynchronizeWithVerticalRetrace = true,
            PreferredDepthStencilFormat = DepthFormat.None,
        };

    /// <summary>Asked in every frame. The player has started the game again: this window should come forward.</summary>
    internal Func<bool> ShouldComeToFront { get; init; } = () => false;

    internal bool IsRestarting { get; private set; }

    // ---- Opening ----

    protected override void LoadContent()
    {
        measures.PrintTime("window");
        // Otherwise the window library keeps the screen on, as for a film, even when nobody plays.
        WindowLibrary.SDL_EnableScreenSaver();
        StartDrawing();
        sounds = PlatformSetup.StartSounds(options, stage);
        new WindowInput(Window, stage).Listen();
        ConnectToGame();
        if (options.Size is null && DeviceScreen.IsFullScreen)
            shape.FillScreen(fill: true);
        Activated += (_, _) => Focus(focused: true);
        Deactivated += (_, _) => Focus(focused: false);
        SystemWindow.OnUncovered(() => needsRedraw = true);

        // The first scene is laid out for the size that the window has by now.
        Resize();
        if (options.FullScript() is { } script)
            stage.Service<InputService>().Script = new InputScript(stage, script);
        openFirstScene();
        measures.PrintTime("scene");
        pictures.DrawIcon();
        Task.Delay(CacheTrimDelay).ContinueWith(_ => renderer.Cache.Trim(), TaskScheduler.Default);
    }

    private void StartDrawing()
    {
        renderer = new SceneRenderer(GraphicsDevice, options.PictureFolder);
        pictures = new WindowPictures(Window, renderer);
        stage.TextMeasure = renderer.TextMeasure;
        stage.View.LastCompleteFrame = 0;
    }

    /// <summary>The game knows no window: what it needs of one is handed to it here.</summary>
    private void ConnectToGame() =>
        PlatformSetup.ConnectWindow(
            new ProgramWindow
            {
                FillScreen = shape.FillScreen,
                Widen = Widen,
                SetCursor = pictures.DrawArrow,
                Close = Exit,
            }
        );

    // ---- Steps and frames ----

    protected override void Update(GameTime gameTime)
    {
        var steps = timer.WaitForSteps();
        // What was pressed during the wait counts in this step, not in the next one.
        WindowLibrary.SDL_PumpEvents();
        // Countdowns follow the real clock. A program that runs by itself counts steps, however slow the machine is.
        if (HasPlayer)
            stage.AdvanceRealTime(timer.MissedSeconds);
        unattended.CountUpdate();
        if (ShouldComeToFront())
            SystemWindow.BringToFront(Window.Handle);
        Resize();
        RunSteps(steps);
        sounds?.Update(stage.IsPaused);
        pictures.ShowDrawn();
        if (stage.IsPaused)
            Thread.Sleep(PausedFrame);
        // What has moved is drawn now, or as soon as the window can be seen again.
        needsRedraw |= !stage.IsPaused;
        if (!IsDrawingNeeded())
            SuppressDraw();
    }

    private bool IsDrawingNeeded()
    {
        // Nobody sees a minimised window, though the editor goes on.
        var isMinimised = !options.IsUnattended && SystemWindow.IsMinimised(Window.Handle);
        return needsRedraw && !isMinimised && !unattended.CanSkipDrawing;
    }

    private void RunSteps(int steps)
    {
        for (var i = 0; i < steps && !unattended.IsOver; i++)
        {
            stage.Step();
            // The picture shows this step, not the last of them.
            if (unattended.IsPictureDue)
                return;
        }
    }

    /// <summary>
    /// Somebody plays. A program that runs by itself, and that of level makers, go on without the focus.
    /// </summary>
    private bool HasPlayer => !options.IsUnattended && !options.Creator;

    protected override void Draw(GameTime gameTime)
    {
        var start = Stopwatch.GetTimestamp();
        renderer.Draw(stage);
        if (renderer.IsComplete)
            stage.View.LastCompleteFrame = stage.Frame;
        // Drawings in the making, and what changed as the window lost the focus, are still to come.
        needsRedraw = !renderer.IsComplete || !stage.IsPaused;
        measures.RecordFrame(renderer, start);
        if (unattended.SavePictures(GraphicsDevice, renderer.IsComplete))
            Exit();
    }

    // ---- Focus and size ----

    private void Focus(bool focused)
    {
        // A window that never gets the focus never loses it either, so the game runs on there.
        if (HasPlayer)
            stage.SetFocus(focused);
    }

    /// <summary>A size that was asked for at the start stays.</summary>
    private void Widen(bool isWide)
    {
        // What opens next is laid out for the new shape at once.
        if (options.Size is null && shape.TryWiden(isWide))
            Resize();
    }

    /// <summary>Lays the scene out for the size that the window has now.</summary>
    private void Resize()
    {
        var size = GraphicsDevice.PresentationParameters;
        if (size.BackBufferWidth <= 0 || size.BackBufferHeight <= 0)
            return;
        var pixels = new System.Numerics.Vector2(size.BackBufferWidth, size.BackBufferHeight);
        needsRedraw |= stage.View.Pixels != pixels;
        stage.View.Resize(size.BackBufferWidth, size.BackBufferHeight);
        shape.Follow();
    }

    // ---- Closing ----

    /// <summary>
    /// Unsaved work, progress that no disk takes and a level that is being played are told of before they would be
    /// lost. A program that runs by itself has nobody to ask.
    /// </summary>
    protected override void OnExiting(object sender, ExitingEventArgs args)
    {
        var canAsk = !options.IsUnattended && !IsRestarting;
        args.Cancel = canAsk && !MayClose();
        // It may be closed from outside, while another window has the focus: nothing moves then, and the question would
        // not be seen.
        if (args.Cancel)
            SystemWindow.BringToFront(Window.Handle);
        else
            base.OnExiting(sender, args);
    }

    /// <summary>
    /// Each of these asks or warns the player if something would be lost. Only the first one does: the others follow
    /// when the window is closed again, for two questions would lie over each other.
    /// </summary>
    private static bool MayClose() => GameEditor.MayClose() && SaveMonitor.MayClose() && LevelClosing.TryClose();

    /// <summary>This also closes the sound device.</summary>
    protected override void Dispose(bool disposing)
    {
        if (disposing)
            sounds?.ShutDown();
        base.Dispose(disposing);
    }

    /// <summary>Leaves without a question, so that the program can start anew.</summary>
    internal void Restart()
    {
        IsRestarting = true;
        Exit();
    }
}
