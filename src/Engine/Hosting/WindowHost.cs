using System.Diagnostics;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Corvella.Engine;

/// <summary>Runs the game in a window of the desktop.</summary>
public sealed class WindowHost : Host
{
    private const double StepTime = 1.0 / GameClock.StepsPerSecond;
    private const double MostCatchUp = 0.1;
    private const int TurnsBetweenLooks = 6;
    private const double SecondsToLeave = 60;

    /// <summary>No hand presses Ctrl-C again so soon.</summary>
    private const double ShortestImpatience = 0.1;

    /// <summary>A step may come so much too early: nobody can sleep for less.</summary>
    private const double Leeway = 0.001;

    private readonly ScreenPainter painter;
    private readonly WindowInput input;
    private readonly InstalledBrowser browser;
    private readonly DesktopWindow window;
    private readonly DesktopCalls calls;
    private readonly PictureSeries? pictures;
    private readonly PosixSignalRegistration[] signals;
    private long lastTime;
    private double timeToStep = StepTime;
    private Vector2 shownSize;
    private int stillTurns;
    private bool isAsleep;
    private volatile bool isToldToEnd;
    private long timeToldToEnd;

    public WindowHost(WindowSettings settings, DataFolder data, Log log, int seed, TimeProvider? wallClock = null)
        : base(data, log, seed, wallClock)
    {
        NativeHeap.GiveLargeBlocksBack();
        window = Open(settings);
        Gl.Load();
        painter = new ScreenPainter();
        input = new WindowInput(window, Input);
        calls = new DesktopCalls(window.WindowsHandle, PlayOn, FinishSession);
        pictures = settings.PictureFolder is { } folder ? new PictureSeries(folder) : null;
        signals =
        [
            PosixSignalRegistration.Create(PosixSignal.SIGINT, EndInGoodOrder),
            PosixSignalRegistration.Create(PosixSignal.SIGTERM, EndInGoodOrder),
            PosixSignalRegistration.Create(PosixSignal.SIGHUP, EndInGoodOrder),
        ];
        Network = new HttpNetwork(this);
        Shell = new WindowShell(this);
        Browser = browser = new InstalledBrowser(this, window.ToDesktop);
        Sound = new SpeakerDevice(log);
        shownSize = ScreenSize = window.Size;
    }

    /// <summary>The screen shows the present state of the game, drawn anew or not.</summary>
    public event Action? Shown;

    /// <summary>
    /// Sends what a server must still get while nobody sees the window; true as long as there is something to wait for.
    /// The game stands still meanwhile.
    /// </summary>
    public Func<bool> FinishSending { get; set; } = static () => false;

    public override bool HasPictures => true;

    public FrameFigures LastFrame => painter.LastFrame;

    /// <summary>Frames shown so far; a picture that doesn't change isn't shown again.</summary>
    public int DrawnFrames { get; private set; }

    /// <summary>
    /// Says why no window could be opened, to a player who reads no console in a message of the desktop's own; that needs no
    /// OpenGL, and waits for a click.
    /// </summary>
    public static void Complain(string title, string reason, bool isAttended)
    {
        Terminal.Print(Console.Error, reason);
        if (isAttended && Console.IsErrorRedirected)
        {
            DesktopWindow.ShowMessage(title, reason);
        }
    }

    /// <summary>Plays until the window is closed, the game quits or so many seconds of real time are over.</summary>
    public void Run(double seconds = double.PositiveInfinity)
    {
        lastTime = Stopwatch.GetTimestamp();
        long start = lastTime;
        while (!IsQuitting && Stopwatch.GetElapsedTime(start).TotalSeconds < seconds)
        {
            Turn();
        }
    }

    /// <summary>Takes the window away, and lets what is not finished go on for so many seconds of real time at most.</summary>
    public void FinishUnseen(double seconds)
    {
        for (long start = Stopwatch.GetTimestamp(); FinishSending(); Thread.Sleep(5))
        {
            if (Stopwatch.GetElapsedTime(start).TotalSeconds > seconds)
            {
                return;
            }

            window.Hide();
            Sound.IsHushed = true;
            Sound.Update();
            StepRoutines();
        }
    }

    /// <summary>Takes in the desktop's events, for one who steps the game by hand instead of letting it run.</summary>
    public void TakeEvents() => input.Poll();

    /// <summary>Saves what the window shows as a PNG.</summary>
    public void SavePicture(string path)
    {
        painter.Paint(Scenes, evenIfSame: true);
        ScreenPicture.Save(path);
    }

    internal override RenderTexture? KeepPicture(RenderTexture? lastTime) => painter.Keep(lastTime);

    internal override void Upload(Texture texture) => painter.Upload(texture);

    public override void Dispose()
    {
        Array.ForEach(signals, static signal => signal.Dispose());
        base.Dispose();
        browser.Dispose();
        Sound.Dispose();
        painter.Dispose();
        calls.Dispose();
        window.Dispose();
    }

    /// <summary>Takes in events, makes the steps that are due, shows the result and rests until the next step.</summary>
    private void Turn()
    {
        input.Poll();
        calls.ThrowError();
        if (isToldToEnd)
        {
            Quit();
        }
        else if (input.TakeClosing() && !Close())
        {
            window.BringToFront();
        }

        if (IsQuitting)
        {
            return;
        }

        PlayOn();
        if (isAsleep)
        {
            RestUnseen();
        }
        else
        {
            Rest();
        }
    }

    private void PlayOn()
    {
        FollowWindow();
        Sound.Update();
        if (!isAsleep && MakeDueSteps() && IsTimeToLook())
        {
            input.FollowHover();
            ShowFrame();
        }
    }

    /// <summary>The desktop ends its session, and the process as soon as this returns.</summary>
    private void FinishSession()
    {
        Quit();
        Data.Finish();
    }

    /// <summary>A still picture that nobody attends to is not checked after every step.</summary>
    private bool IsTimeToLook() => IsAttended || stillTurns++ % TurnsBetweenLooks == 0;

    private bool MakeDueSteps()
    {
        long now = Stopwatch.GetTimestamp();
        timeToStep = Math.Min(timeToStep + Stopwatch.GetElapsedTime(lastTime, now).TotalSeconds, MostCatchUp);
        lastTime = now;
        bool hasStepped = false;

        // A new scene is seen before it goes on, were it a splash screen that leaves in the next step.
        Scene? scene = Scenes.Main;
        while (timeToStep >= StepTime - Leeway && !IsQuitting && Scenes.Main == scene)
        {
            timeToStep -= StepTime;
            Step();
            hasStepped = true;
        }

        return hasStepped;
    }

    /// <summary>Shows the game as it is now, if it looks different from what is shown.</summary>
    public void ShowFrame()
    {
        if (painter.Paint(Scenes, evenIfSame: input.HasLostPicture))
        {
            // A driver may learn of a new size only as it shows a picture, and has cut this one to the old.
            input.HasLostPicture = ScreenSize != shownSize;
            shownSize = ScreenSize;
            pictures?.OnChange();
            window.ShowPicture();
            DrawnFrames++;
            stillTurns = 0;
        }
        else if (pictures is { IsOwed: true })
        {
            // At rest now. What was swapped to the screen may be gone from the back: draw it once more.
            painter.Paint(Scenes, evenIfSame: true);
            pictures.Save();
        }

        Shown?.Invoke();
    }

    private void Rest()
    {
        if (TimeToNextStep() is var left and > Leeway)
        {
            Thread.Sleep(Math.Max(1, (int)(left * 1000)));
        }
    }

    private void RestUnseen()
    {
        bool isBusy = FinishSending();
        if (isBusy)
        {
            StepRoutines();
        }

        Thread.Sleep(isBusy ? 16 : 50);
        lastTime = Stopwatch.GetTimestamp();
    }

    private double TimeToNextStep() => StepTime - timeToStep - Stopwatch.GetElapsedTime(lastTime).TotalSeconds;

    private void FollowWindow()
    {
        ScreenSize = window.Size;
        window.TakesText = IsForDeveloper || Pointers.Focus is not null;
        bool isUnseen = window.IsUnseen;
        if (isUnseen != isAsleep)
        {
            isAsleep = isUnseen;
            Sound.IsHushed = isUnseen;
            TellPause(isUnseen);
        }

        if (window.HasFocus != HasFocus)
        {
            TellFocus(!HasFocus);
        }

        IsAttended = HasFocus && input.TimeUnused.TotalSeconds < SecondsToLeave;
    }

    /// <summary>
    /// At the end of a session, or on Ctrl-C: progress is saved first. Told twice, the process ends at once; but a terminal
    /// that closes may say so several times, and a shutdown twice in a moment.
    /// </summary>
    private void EndInGoodOrder(PosixSignalContext signal)
    {
        long now = Stopwatch.GetTimestamp();
        long first = signal.Signal == PosixSignal.SIGHUP ? 0 : Interlocked.CompareExchange(ref timeToldToEnd, now, 0);
        signal.Cancel = first == 0 || Stopwatch.GetElapsedTime(first, now).TotalSeconds < ShortestImpatience;
        isToldToEnd = true;
    }

    private DesktopWindow Open(WindowSettings settings)
    {
        try
        {
            return new DesktopWindow(settings, settings.Icon is { } icon ? Assets.PathOf(icon) : null, ReadAhead);
        }
        catch (WindowException)
        {
            base.Dispose();
            throw;
        }

        void ReadAhead(Vector2 size)
        {
            ScreenSize = size;
            settings.ReadAhead?.Invoke(Assets);
        }
    }
}
