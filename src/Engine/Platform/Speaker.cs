using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Brindlemor.Engine.Sound;
using Raylib_cs;
using static Raylib_cs.Raylib;

namespace Brindlemor.Engine.Platform;

/// <summary>Plays the sounds of a stage on the computer's sound device. Without one the game is silent.</summary>
public sealed unsafe class Speaker : IDisposable
{
    /// <summary>
    /// How many milliseconds ahead of the ear the device reads on Linux. Left alone it is some 20, too few for a garbage collection,
    /// which holds up <see cref="Read"/>, and for a busy computer. Every click is heard later by as much.
    /// </summary>
    private const string Ahead = "80";

    // What the library leaves of a sound that stands between left and right.
    private const float PartInTheMiddle = 0.6875f;

    // The library waits for the sound server, and one that has ended or hangs never answers.
    private static readonly TimeSpan LongestClosing = TimeSpan.FromSeconds(0.5);

    // The device calls back without saying for whom, and there is one device.
    private static Mixer? s_mixer;

    private readonly Mixer _mixer;
    private readonly Thread _opening;
    private AudioStream _stream;

    /// <summary>Opens the device beside the first frames, which would have to wait for it.</summary>
    public Speaker(Stage stage)
    {
        _mixer = stage.Mixer;
        _mixer.IsHeard = HasSoundSystem();
        SetTraceLogLevel(TraceLogLevel.Warning);
        DriverVariables.Suggest("PULSE_LATENCY_MSEC", Ahead);
        _opening = new Thread(Open) { IsBackground = true };
        _opening.Start();
    }

    public void Dispose()
    {
        var closing = new Thread(Close) { IsBackground = true };
        closing.Start();
        closing.Join(LongestClosing);
    }

    private void Open()
    {
        if (!_mixer.IsHeard) return;
        InitAudioDevice();
        _mixer.IsHeard = IsAudioDeviceReady();
        if (!_mixer.IsHeard) return;

        s_mixer = _mixer;
        _stream = LoadAudioStream(Mixer.Rate, 32, 2);
        SetAudioStreamVolume(_stream, 1 / PartInTheMiddle);
        SetAudioStreamCallback(_stream, &Read);
        PlayAudioStream(_stream);
    }

    private void Close()
    {
        _opening.Join();
        _mixer.IsHeard = false;
        if (!IsAudioDeviceReady()) return;
        UnloadAudioStream(_stream);
        CloseAudioDevice();
        s_mixer = null;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Read(void* samples, uint count) => s_mixer?.Mix(new Span<float>(samples, (int)count * 2));

    // On Linux the search for a device that is not there fills the terminal with complaints.
    private static bool HasSoundSystem() =>
        !OperatingSystem.IsLinux()
        || Directory.Exists("/dev/snd")
        || Environment.GetEnvironmentVariable("PULSE_SERVER") != null
        || File.Exists(Path.Combine(Environment.GetEnvironmentVariable("XDG_RUNTIME_DIR") ?? "/run", "pulse", "native"));
}
