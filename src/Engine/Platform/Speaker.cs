using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Brindlemor.Engine.Sound;
using Raylib_cs;
using static Raylib_cs.Raylib;

namespace Brindlemor.Engine.Platform;

/// <summary>The computer's sound device, as long as it plays a stage. A computer without one stays silent.</summary>
public sealed unsafe class Speaker : IDisposable
{
    // The device calls back without saying for whom, and there is one device.
    private static Mixer? s_mixer;

    private readonly AudioStream _stream;

    public Speaker(Stage stage)
    {
        if (!HasSoundSystem()) return;
        InitAudioDevice();
        if (!IsAudioDeviceReady()) return;

        s_mixer = stage.Mixer;
        s_mixer.IsHeard = true;
        _stream = LoadAudioStream(Mixer.Rate, 32, 2);
        SetAudioStreamCallback(_stream, &Read);
        PlayAudioStream(_stream);
    }

    public void Dispose()
    {
        if (s_mixer == null) return;
        UnloadAudioStream(_stream);
        CloseAudioDevice();
        s_mixer.IsHeard = false;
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
