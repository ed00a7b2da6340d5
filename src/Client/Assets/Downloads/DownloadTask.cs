using System.Collections;
using System.Globalization;

/// <summary>
/// Downloads one file. The data goes to a temporary file, so that an interrupted download can resume. The complete file then replaces the target
/// in one step, so that no reader ever sees half a file.
/// </summary>
[HiddenFromLua]
public class DownloadTask
{
    public enum TaskState { Wait, Working, Succeed, Failed }

    const double RetrySeconds = 5;
    const int MaxRetryDoublings = 10;

    Action<DownloadTask>? onCompleted;
    FileTransfer? fileRequest;
    // Only one attempt runs at a time, because two would write to the same file. A restart requested during an attempt runs after it.
    bool running, restartRequested, headerOnly;
    double lastAttemptTime = double.NegativeInfinity;

    /// <param name="obj">Any object that the caller wants to find again in the callback.</param> <param name="clearCache">Starts every attempt from the first byte instead of resuming.</param>
    public DownloadTask(string remoteUrl, string localFile, object? obj = null, bool clearCache = false) =>
        (this.remoteUrl, this.localFile, tempFile, this.obj, this.clearCache) = (remoteUrl, localFile, localFile + ".temp", obj, clearCache);

    public string remoteUrl { get; }
    public string localFile { get; }
    public string tempFile { get; }
    public object? obj { get; }
    public bool clearCache { get; }
    /// <summary>Expected MD5 digest; "" accepts any content.</summary>
    public string md5 { get; init; } = "";
    /// <summary>Expected size in bytes; 0 if unknown.</summary>
    public long size { get; init; }
    /// <summary>Seconds to wait for the response headers.</summary>
    public int headerSeconds { get; init; } = DownloadMgr.TimeOut;
    /// <summary>How many times the file arrived complete but with wrong content.</summary>
    public int damagedTimes { get; private set; }

    public TaskState state { get; private set; }
    public bool isStop { get; private set; }
    public int failedTimes { get; private set; }
    /// <summary>True while the disk has no room for the rest of the file. The download continues by itself when there is room again.</summary>
    public bool lacksSpace { get; private set; }
    public string errorStr { get; private set; } = "";

    /// <summary>True once the server has sent the file's size and date. They are requested only once.</summary>
    public bool requestHeaderOk { get; private set; }
    public DateTime remoteLastModified { get; private set; }
    public long remoteLength { get; private set; }
    public bool isAcceptRange { get; private set; }

    /// <summary>Bytes of the file on this device, and the current download speed.</summary>
    public long downloadedBytes { get; private set; }
    public float downloadedSpeed { get; private set; }
    public string SpeedFormat => StringUtility.FormatSpeed(downloadedSpeed);

    public string Key => remoteUrl;
    public bool IsDone => state == TaskState.Succeed;
    public bool IsWorking => state == TaskState.Working;
    public long LocalLength => new FileInfo(tempFile) is { Exists: true } file ? file.Length : 0;
    public DateTime LocalLastModified => File.GetLastWriteTime(tempFile);
    /// <summary>True if the server's file is newer than the partial download.</summary>
    public bool IsOutdated => File.Exists(tempFile) && remoteLastModified > LocalLastModified;

    bool IsInterrupted => isStop || restartRequested;
    bool HasSpace => DeviceFacts.GetFreeSpace(tempFile) >= Math.Max(size, remoteLength) - LocalLength;
    /// <summary>Seconds to wait before the next attempt. After several files with wrong content it doubles each time.</summary>
    double RetryDelay => RetrySeconds * (1 << Math.Clamp(damagedTimes - DownloadMgr.MaxRetryTimes + 1, 0, MaxRetryDoublings));

    /// <summary>Makes one attempt and calls back with the result. Returns false if there is nothing to download.</summary>
    public bool BeginDownload(Action<DownloadTask>? onCompleted)
    {
        if (IsDone || running && !isStop && !headerOnly) return false;
        if (state == TaskState.Wait) failedTimes = 0;
        this.onCompleted = onCompleted;
        restartRequested = running && isStop;
        (isStop, headerOnly) = (false, false);
        if (!running) Run();
        return true;
    }

    /// <summary>Requests only the file's size and date.</summary>
    [PublicApi] public void BeginGetHeader()
    {
        if (running || IsDone) return;
        (onCompleted, isStop, headerOnly) = (null, false, true);
        Run();
    }

    void Run()
    {
        running = true;
        VexalGame.Instance.StartRoutine(Co_DownloadFile());
    }

    /// <summary>Stops the download. The partial file stays and can be resumed.</summary>
    public void Stop()
    {
        (isStop, restartRequested) = (true, false);
        fileRequest?.Abort();
        DebugEx.LogFormat("暂停任务：{0}", remoteUrl);
    }

    public void SetSucceed() => state = TaskState.Succeed;

    public void SetFailed(string error)
    {
        (state, errorStr) = (TaskState.Failed, error);
        failedTimes++;
    }

    IEnumerator Co_DownloadFile()
    {
        do
        {
            restartRequested = false;
            state = TaskState.Working;
            yield return Co_Attempt();
            // The attempt ended with an exception, which has already been logged.
            if (IsWorking) SetFailed("下载中断");
        } while (restartRequested && !IsDone);
        running = false;
        if (state != TaskState.Wait) onCompleted?.Invoke(this);
    }

    IEnumerator Co_Attempt()
    {
        while (Clocks.ExactReal < lastAttemptTime + RetryDelay && !IsInterrupted) yield return null;
        for (lacksSpace = !HasSpace; lacksSpace && !IsInterrupted; lacksSpace = !HasSpace) yield return Waits.RealSeconds(1);
        if (IsInterrupted) { state = TaskState.Wait; yield break; }
        lastAttemptTime = Clocks.ExactReal;
        if (!requestHeaderOk) yield return Co_GetHeader();
        if (!requestHeaderOk) yield break;
        if (IsInterrupted || headerOnly) { state = TaskState.Wait; yield break; }
        if (!CheckPartialFile()) yield return Co_Transfer();
        if (IsWorking) yield return Co_Finish();
    }

    IEnumerator Co_GetHeader()
    {
        FileExtersion.MakeSureDirectory(tempFile);
        DebugEx.LogFormat("开始获取头信息：{0}", remoteUrl);
        using var request = FileTransfer.Head(remoteUrl, headerSeconds);
        while (!request.Done) yield return null;
        if ((request.Error ?? ReadHeaders(request)) is { } error)
        {
            DebugEx.LogErrorFormat("头信息获取失败：{0}；error：{1}", remoteUrl, error);
            SetFailed(error);
        }
    }

    /// <summary>Reads size, date and range support from the response headers. Returns the error text, or null if the headers are complete.</summary>
    string? ReadHeaders(FileTransfer answer)
    {
        if (!long.TryParse(answer.Header("Content-Length"), out long length)) return "no length";
        if (!DateTime.TryParse(answer.Header("Last-Modified"), CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal, out var date))
            return "no date";
        if (size > 0 && length != size) return $"{length} bytes instead of {size}";
        var ranges = answer.Header("Accept-Ranges");
        remoteLength = length;
        remoteLastModified = date;
        isAcceptRange = ranges != "none";
        requestHeaderOk = true;
        DebugEx.LogFormat("头信息获取成功：{0}；大小：{1}；修改时间：{2}；是否支持续传：{3}", remoteUrl, length, date, ranges);
        return null;
    }

    /// <summary>Deletes a partial download that doesn't match the server's file any more. Returns true if the file is already complete.</summary>
    bool CheckPartialFile()
    {
        if (!File.Exists(tempFile)) return false;
        if (clearCache && DeletePartialFile("清除缓存文件失败：{0}；error：{1}")) DebugEx.LogFormat("已清除缓存文件：{0}", tempFile);
        bool outdated = IsOutdated;
        if (!outdated && LocalLength <= remoteLength) return File.Exists(tempFile) && LocalLength == remoteLength;
        DebugEx.LogFormat(outdated ? "文件已过期：{0}" : "本地文件大于服务器端文件：{0}", tempFile);
        // If the old part can't be deleted, the download overwrites it from the start.
        if (!DeletePartialFile("删除临时文件出错：{0}；error：{1}")) isAcceptRange = false;
        return false;
    }

    bool DeletePartialFile(string errorFormat)
    {
        try { File.Delete(tempFile); return true; }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            DebugEx.LogErrorFormat(errorFormat, tempFile, failure.Message);
            return false;
        }
    }

    IEnumerator Co_Transfer()
    {
        long existingBytes = downloadedBytes = isAcceptRange ? LocalLength : 0;
        DebugEx.LogFormat("下载任务开始：{0}", remoteUrl);
        DebugEx.LogFormat("下载请求范围：{0} ；bytes={1}", remoteUrl, existingBytes);
        var request = fileRequest = FileTransfer.Get(remoteUrl, tempFile, isAcceptRange, existingBytes, maxBytes: remoteLength);
        while (!request.Done)
        {
            UpdateProgress(existingBytes + request.Received);
            yield return null;
        }
        UpdateProgress(existingBytes + request.Received);
        fileRequest = null;
        if (request.Error is null) CheckLength();
        else if (IsInterrupted) state = TaskState.Wait;
        else
        {
            DebugEx.LogErrorFormat("文件下载失败：{0}；error：{1}", remoteUrl, request.Error);
            SetFailed(request.Error);
        }
    }

    void UpdateProgress(long bytes)
    {
        // A server that can't resume sends more than was missing.
        bytes = Math.Min(bytes, remoteLength);
        downloadedSpeed = bytes > downloadedBytes && Clocks.RawStep > 0 ? (bytes - downloadedBytes) / Clocks.RawStep : 0;
        downloadedBytes = bytes;
    }

    void CheckLength()
    {
        DebugEx.LogFormat("文件下载成功：{0}；", tempFile);
        if (!File.Exists(tempFile))
        {
            DebugEx.LogErrorFormat("下载完成但是临时文件不存在：{0}", tempFile);
            SetFailed("下载完成但是文件不存在");
        }
        else if (remoteLength != 0 && LocalLength != remoteLength)
        {
            DebugEx.LogErrorFormat("下载完成后但是大小不一致：{0}； {1} || {2}", remoteUrl, LocalLength, remoteLastModified);
            SetFailed("文件下载完成后但是大小不一致");
        }
    }

    /// <summary>
    /// Checks the digest and moves the file into place. Both run on another thread, because a large file takes longer than a frame.
    /// </summary>
    IEnumerator Co_Finish()
    {
        downloadedBytes = LocalLength;
        var work = Task.Run(VerifyAndMove);
        while (!work.IsCompleted) yield return null;
        if (work.IsFaulted)
        {
            DebugEx.LogErrorFormat("临时文件改名出错：{0}", work.Exception.InnerException);
            SetFailed("临时文件改名出错");
        }
        else if (work.Result)
        {
            DebugEx.LogFormat("文件复制成功：{0}", localFile);
            SetSucceed();
        }
        else
        {
            damagedTimes++;
            LogBook.Error("MD5 mismatch for {0}, downloading again", remoteUrl);
            SetFailed("文件md5不对");
        }
    }

    /// <summary>Returns false and deletes the file if its content is wrong.</summary>
    bool VerifyAndMove()
    {
        if (md5 != "" && !md5.Equals(SafeFiles.Md5(tempFile), StringComparison.OrdinalIgnoreCase))
        {
            File.Delete(tempFile);
            return false;
        }
        SafeFiles.Replace(tempFile, localFile);
        return true;
    }
}
