using Vexal.UI;

// Which guides the player has completed. The server stores one bit for each guide.
public partial class NewBieCenter
{
    const int BitsPerWord = 31, AllGuides = 255;

    /// <summary>Ids of completed guides and hints.</summary>
    public readonly List<int> completeGuidesBuf = [];

    /// <summary>The highest bit of each number is not used.</summary>
    public void ResetGuideRecords(uint[]? words)
    {
        completeGuidesBuf.Clear();
        for (int word = 0; word < words?.Length; word++)
            for (int bit = 0; bit < BitsPerWord; bit++)
                if ((words[word] & 1u << bit) != 0) completeGuidesBuf.Add(word * BitsPerWord + bit);
    }

    public bool IsGuideCompleted(int id) => completeGuidesBuf.Contains(id);

    /// <summary>Marks a guide as completed, on the client and on the server.</summary>
    internal void MarkCompleted(int id)
    {
        if (!IsGuideCompleted(id)) completeGuidesBuf.Add(id);
        SendIfValid(id, true);
    }

    /// <summary>For guides that have nothing left to show.</summary>
    public void RemoveNewBieGuide(int id) => MarkCompleted(id);

    /// <summary>Allows a guide to be shown again.</summary>
    public void ResetGuide(int id)
    {
        SendIfValid(id, false);
        completeGuidesBuf.Remove(id);
    }

    public void CompleteAllGuides()
    {
        Send(AllGuides, true);
        CloseGuide();
        completeGuidesBuf.AddRange(GuideConfig.GetKeys().Select(static key => Numbers.ReadOr<int>(key)));
    }

    [PublicApi] public void ResetAllGuides()
    {
        Send(AllGuides, false);
        CloseGuide();
        completeGuidesBuf.Clear();
    }

    void CloseGuide()
    {
        End();
        Windows.CloseImmediately(nameof(NewBieWin));
    }

    /// <summary>The id is sent as one byte. A larger id would change another guide, or all of them.</summary>
    static void SendIfValid(int id, bool done)
    {
        if (id is >= 0 and < AllGuides) Send(id, done);
        else LogBook.Error("The server cannot keep guide {0}", id);
    }

    static void Send(int index, bool done) =>
        GameNetSystem.Instance.SendInfo(new CA222_tagCMSetGuideOK { GuideIndex = (byte)index, IsOK = (byte)(done ? 1 : 0) });
}
