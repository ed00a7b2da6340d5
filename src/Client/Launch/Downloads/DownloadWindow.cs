namespace Vexal.UI;

/// <summary>Base class for download windows. It shows a hint before the download, then a progress bar with sizes and speed.</summary>
public abstract class DownloadWindow : Window
{
    protected const double KiB = 1024, MiB = KiB * KiB;
    const int ProgressText = 13, FullDiskText = 14;

    protected UIRect m_ContainerHint, m_ContainerProgress;
    protected SmoothSlider m_ProgressSlider;
    protected Label m_Progress, m_DownLoadSpeed, m_Problem;
    float timer = 1;

    /// <summary>Downloaded bytes, all bytes, the speed, and whether the disk is full; null while no download is running.</summary>
    protected abstract (long Downloaded, long Total, string Speed, bool LacksSpace)? DownloadState { get; }

    /// <summary>Updates the numbers in the next frame instead of after a second.</summary>
    protected void RefreshNextFrame() => timer = 1;

    protected void ShowProgress(bool shown, bool hint)
    {
        m_ContainerProgress.SetActive(shown);
        m_ContainerHint.SetActive(hint);
    }

    protected override void LateUpdate()
    {
        if (!IsShown || DownloadState is not var (downloaded, total, speed, lacksSpace)) return;
        timer += Clocks.Step;
        if (timer <= 1) return;
        timer -= 1;
        m_ProgressSlider.value = total > 0 ? (float)((double)downloaded / total) : 0;
        m_Progress.Text = Language.GetFromLocal(ProgressText, $"{Megabytes(Math.Clamp(downloaded, 0, Math.Max(0, total - 1)))}M/{Megabytes(total)}M");
        // After the last byte has arrived, files are still being checked. A small random speed shows that the work continues.
        m_DownLoadSpeed.Text = downloaded < total ? speed : $"{Chance.Int(5, 10)}KB/S";
        m_Problem.Text = FormatFullDisk(total - downloaded);
        m_Problem.SetActive(lacksSpace);
        foreach (var label in (Label[])[m_Progress, m_DownLoadSpeed]) label.SetActive(!lacksSpace);
    }

    /// <summary>Tells the player that the disk is full, and how much the download still needs.</summary>
    internal static string FormatFullDisk(long missingBytes) => Language.GetFromLocal(FullDiskText, Math.Ceiling(missingBytes / MiB));

    protected static string OneDecimal(double number) => Numbers.Text(number, 1, Rounding.HalfAway);
    static string Megabytes(long bytes) => OneDecimal(bytes / MiB);
}
