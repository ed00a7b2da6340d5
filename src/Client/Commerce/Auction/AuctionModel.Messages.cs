using Newtonsoft.Json.Linq;

namespace Vexal.UI;

// Handles the server's auction records. An entry that can't be parsed is logged and skipped; the others are kept.
public partial class AuctionModel
{
    const int MaxGuidedLevel = 99;

    /// <summary>
    /// Returns the listing with that guid, or adds it. All pages share one object for each listing, so an update reaches all of them.
    /// </summary>
    AuctionItem GetOrAddItem(string guid) => m_AuctionItems.TryGetValue(guid, out var item) ? item : m_AuctionItems[guid] = new(guid);

    /// <summary>Parses the entries of a record. Returns the guids of those that could be read.</summary>
    List<string> Read<T>(T[]? entries, Func<T, string> getGuid, Action<T, AuctionItem> read)
    {
        var guids = new List<string>();
        foreach (var entry in entries ?? [])
            try
            {
                var item = GetOrAddItem(UIHelper.ServerStringTrim(getGuid(entry)));
                read(entry, item);
                guids.Add(item.itemGuid);
            }
            catch (Exception failure) { LogBook.Exception(failure, "AuctionModel: something on offer"); }
        return guids;
    }

    List<string> Read(AuctionListing[]? entries) => Read(entries, static one => one.ItemGUID, Read);

    static void Read(AuctionListing entry, AuctionItem item)
    {
        item.SetBid(entry.AddTime, entry.BidderPrice, entry.BiddingTime);
        item.SetItem(entry.ItemID, entry.ItemCount, entry.FamilyID, entry.UserData);
    }

    /// <returns>True if the list gained a guid.</returns>
    static bool Add(List<string> guidList, List<string> guids)
    {
        int before = guidList.Count;
        guidList.AddRange(guids.Except(guidList).ToArray());
        return guidList.Count > before;
    }

    public void ReceivePackage(HB501_tagGCAuctionItemInfo record)
    {
        var direction = (AuctionQuery)record.QueryDir;
        if (direction != AuctionQuery.Location && !IsCurrentQuery(record)) return;
        var guids = Read(record.AuctionItemList);
        if (direction == AuctionQuery.Location)
        {
            if (Windows.IsOpen<AuctionHouseWin>() || !Windows.IsPlayerWaitingSince(locationQueryTime)) return;
            m_ServerAuctionItemGuids.Clear();
            m_ServerAuctionItemGuids.AddRange(guids);
            isLocationQuery = true;
            OpenAuctionHouse(AuctionHouseWin.All);
        }
        else if (direction == AuctionQuery.Before)
        {
            queryFowardAble = record.QueryRemainlCount > 0;
            m_ServerAuctionItemGuids.InsertRange(0, guids.Except(m_ServerAuctionItemGuids).ToArray());
            isQueryFront = Windows.IsOpen<FullServiceAuctionWin>();
        }
        else if (direction == AuctionQuery.After)
        {
            queryAfterwardAble = record.QueryRemainlCount > 0;
            Add(m_ServerAuctionItemGuids, guids);
        }
        Signals.RaiseEach(serverAuctionRefresh);
    }

    public void ReceivePackage(HB502_tagGCPlayerAuctionItemInfo record)
    {
        string[] newGuids = [.. Read(record.AuctionItemList).Except(m_MyAuctionItemGuids)];
        m_MyAuctionItemGuids.AddRange(newGuids);
        Signals.RaiseEach(myAuctionRefresh);
        if (newGuids.Length == 0 || !isServerPrepare) return;
        if (PlayerDatas.Instance.baseData.LV > MaxGuidedLevel) SysNotifyMgr.Instance.ShowTip("AuctionSuccess");
        else if (Array.Exists(newGuids, HasPutUp) && !NewBieCenter.Instance.inGuiding && !Windows.IsOpen<LoadingWin>()
            && StageLoad.Instance.stageType == Stage.E_StageType.Dungeon) OpenMyPage();
    }

    /// <summary>When the player last put up an item.</summary>
    internal double putUpTime;

    /// <summary>
    /// True if the player has put up this item himself and still waits. Items that are auctioned automatically after a hunt must not open the
    /// auction house in a dungeon.
    /// </summary>
    bool HasPutUp(string guid) => Windows.IsPlayerWaitingSince(putUpTime) &&
        AuctionHelpModel.Instance.ItemModel is { } offeredItem && TryGetAuctionItem(guid, out var item) && item.itemId == offeredItem.itemId;

    /// <summary>Opens the page with the hero's own listings, so that new players see where their item went.</summary>
    static void OpenMyPage()
    {
        WindowJumpMgr.Instance.ClearJumpData();
        Windows.CloseAll(WindowCenter.CloseAllIgnoreType.BaseAndCustom);
        OpenAuctionHouse(AuctionHouseWin.Mine);
    }

    public void ReceivePackage(HB503_tagGCPlayerAuctionRecordInfo record)
    {
        foreach (var entry in record.AuctionRecordList ?? [])
            try
            {
                var transaction = new AuctionRecord(UIHelper.ServerStringTrim(entry.ItemGUID))
                {
                    recordType = entry.RecordType, recordResult = entry.RecordResult, biddingPlayerName = UIHelper.FormatPlayerText(entry.BidderName),
                };
                transaction.SetBid(entry.RecordTime, entry.BidderPrice, "");
                transaction.SetItem(entry.ItemID, entry.ItemCount, entry.FamilyID, entry.UserData);
                if (!m_AuctionRecords.Exists(known => IsSame(known, transaction))) m_AuctionRecords.Add(transaction);
            }
            catch (Exception failure) { LogBook.Exception(failure, "AuctionModel: a deal"); }
        Signals.RaiseEach(auctionRecordRefresh);
    }

    /// <summary>The same item can be sold several times, so the time and the result are compared as well.</summary>
    static bool IsSame(AuctionRecord one, AuctionRecord other) => (one.itemGuid, one.recordType, one.recordResult, one.putAwayTime)
        == (other.itemGuid, other.recordType, other.recordResult, other.putAwayTime);

    public void ReceivePackage(HB504_tagGCAddAuctionItemInfo record)
    {
        if (!isServerPrepare) return;
        foreach (var entry in record.AddAuctionItemList ?? [])
        {
            var item = new FocusAuctionItem(UIHelper.ServerStringTrim(entry.ItemGUID), (int)entry.ItemID);
            if (m_FocusItems.Exists(one => one.itemId == item.itemId || one.itemGuid == item.itemGuid)) continue;
            if (m_FocusAuctionTimeDict.TryGetValue(item.itemId, out double noticeTime) && Clocks.ExactReal - noticeTime < NoticeInterval) continue;
            m_FocusItems.Add(item);
        }
        Signals.RaiseEach(onFocusAuctionRefresh);
    }

    public void ReceivePackage(HB505_tagGCFamilyAuctionItemInfo record)
    {
        Add(m_FairyAuctionItemGuids, Read(record.AuctionItemList, static one => one.ItemGUID, static (entry, item) =>
        {
            Read(entry, item);
            item.auctionType = entry.AuctionType;
            item.familyPlayers = (JToken.Parse(UIHelper.ServerStringTrim(entry.FamilyPlayerIDInfo)) as JArray)?.ToObject<List<int>>() ?? [];
        }));
        Signals.RaiseEach(fairyAuctionRefresh);
    }

    public void ReceivePackage(HB506_tagGCAttentionAuctionItemInfo record)
    {
        m_MyFocusAuctionItemGuids.Clear();
        Add(m_MyFocusAuctionItemGuids, Read(record.AuctionItemList));
        Signals.RaiseEach(myFocusAuctionRefresh);
        if (!IsLocatingFocus || !m_MyFocusAuctionItemGuids.Contains(locationMyFocusGuid)) return;
        alreadyQueryMyFocus = true;
        OpenAuctionHouse(AuctionHouseWin.Watched);
    }

    public void ReceivePackage(HB507_tagGCAttentionAuctionItemID record)
    {
        m_MyFocusItemIds.Clear();
        m_MyFocusItemIds.AddRange((record.AttentionItemIDList ?? []).Select(static id => (int)id).Distinct());
        Signals.RaiseEach(myFocusItemRefresh);
    }

    public void ReceivePackage(HB508_tagGCRefreshAuctionItemInfo record)
    {
        bool leftGuildSale = false;
        Read(record.RefreshAuctionItemList, static one => one.ItemGUID, (entry, item) =>
        {
            leftGuildSale |= item.auctionType == AuctionItemConfig.GuildSale && entry.AuctionType != AuctionItemConfig.GuildSale;
            (item.auctionType, item.biddingPlayer) = (entry.AuctionType, (int)entry.BidderID);
            item.SetBid(entry.AddTime, entry.BidderPrice, entry.BiddingTime);
        });
        if (leftGuildSale) Signals.RaiseEach(fairyAuctionRefresh);
        Signals.RaiseEach(auctionItemRefresh);
    }

    public void ReceivePackage(HB509_tagGCClearAuctionItemInfo record)
    {
        bool wasGuildSale = false, wasAnnounced = false;
        foreach (var entry in record.ClearAuctionItemList ?? [])
        {
            var guid = UIHelper.ServerStringTrim(entry.ItemGUID);
            wasGuildSale |= m_FairyAuctionItemGuids.Remove(guid);
            wasAnnounced |= m_FocusItems.RemoveAll(one => one.itemGuid == guid) > 0;
            foreach (var guidList in (List<string>[])[m_MyBiddingItemGuids, m_ServerAuctionItemGuids, m_MyAuctionItemGuids,
                m_MyFocusAuctionItemGuids])
                guidList.Remove(guid);
            m_AuctionItems.Remove(guid);
        }
        if (wasGuildSale) Signals.RaiseEach(fairyAuctionRefresh);
        if (wasAnnounced) Signals.RaiseEach(onFocusAuctionRefresh);
        Signals.RaiseEach(onAuctionRemove);
    }

    public void ReceivePackage(HB510_tagGCBiddingItemInfo record)
    {
        Add(m_MyBiddingItemGuids, Read(record.AuctionItemList, static one => one.ItemGUID, static (entry, item) =>
        {
            item.biddingPlayer = (int)entry.BidderID;
            item.SetBid(entry.AddTime, entry.BidderPrice, entry.BiddingTime);
            item.SetItem(entry.ItemID, entry.ItemCount, entry.FamilyID, entry.UserData);
        }));
        Signals.RaiseEach(myBiddingAuctionRefresh);
    }
}
