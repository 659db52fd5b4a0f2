namespace Vantor.SDK;

public static partial class CurrentBundle
{
    /// <summary>A handler appends its lines to the report.</summary>
    public delegate void InfoCollectorDelegate(ref string info);

    /// <summary>Asked for further lines each time that the report is made.</summary>
    public static event InfoCollectorDelegate InfoCollector;

    /// <summary>The device and build information needed to diagnose a player's problem.</summary>
    public static string fullInfo
    {
        get
        {
            var info = string.Join("\r\n",
                $"device: {Device.Model} {Device.Name} {Device.Kind} proc: {Device.Processor}",
                $"memory: base {Device.MemoryMb} video {Device.GraphicsMemoryMb}",
                $"proc: {Device.ProcessorMhz} MHz os: {Device.System}",
                $"graphics: {Device.GraphicsApi} {Device.GraphicsName} {Device.GraphicsVersion}",
                $"bundle: {identifier} v.{version}({revision}) for {platform} u{App.EngineVersion}",
                $"inst: {NativeTools.Installer} - {App.InstallMode}  {identifier}",
                $"UDID: {NativeTools.DeviceId}",
                $"IMEI: {NativeTools.IMEI}",
                $"lang: device: {App.Language}  game: {Language.CurrentLanguage}");
            InfoCollector?.Invoke(ref info);
            return info;
        }
    }
}
