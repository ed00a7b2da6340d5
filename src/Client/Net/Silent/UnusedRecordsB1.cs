/// <summary>
/// Records with the commands 0xB100 to 0xB1FF, about competitions and merged servers. They exist in the protocol, but no feature of this client
/// uses them.
/// </summary>
public static class UnusedRecordsB1
{
    public class HB101_tagMSBattleRace : GameNetPackBasic
    {
        [DWORD] public int CompeteID;
        [BYTE] public ushort MSBattleRaceCount;
        [Many(nameof(MSBattleRaceCount))] public tagMSBattleRaceInfo[] MSBattleRaceInfo;

        public class tagMSBattleRaceInfo
        {
            [DWORD] public int PlayerID1, Prestige1, Fight1, DPS1;
            [BYTE] public short WinCnt1;
            [DWORD] public int PlayerID2, Prestige2, Fight2, DPS2;
            [BYTE] public short WinCnt2;
            [DWORD] public int BattleID;
            [BYTE] public short Result;
        }
    }

    public class HB102_tagMSBattleJoinPlayerInfo : GameNetPackBasic
    {
        [DWORD] public int CompeteID;
        [BYTE] public ushort MSPlayerInfoCount;
        [Many(nameof(MSPlayerInfoCount))] public tagMSPlayerInfo[] MSPlayerInfo;

        public class tagMSPlayerInfo
        {
            [DWORD] public int PlayerID;
            [BYTE] public ushort NameLen;
            [Chars(nameof(NameLen))] public string PlayerName;
            [BYTE] public ushort OrgAccIDLen;
            [Chars(nameof(OrgAccIDLen))] public string OrgAccID;
            [DWORD] public int ServerID;
            [BYTE] public ushort OperatorLen;
            [Chars(nameof(OperatorLen))] public string Operator;
            [BYTE] public short PlayerLV, Job, Sex;
            [DWORD] public int Fight, Prestige;
            [BYTE] public short Win, Lose, GroupID;
        }
    }

    public class HB103_tagMSPledge : GameNetPackBasic
    {
        [DWORD] public int CompeteID;
        [BYTE] public ushort Count;
        [Many(nameof(Count))] public tagMSPledgeInfo[] MSPledgeInfo;

        public class tagMSPledgeInfo
        {
            [DWORD] public int BattleID, PlayerID, PledgePlayerID, Money;
            [BYTE] public short Result;
            [DWORD] public int GetMoneyCnt;
        }
    }

    public class HB104_tagCanGetRewardInfo : GameNetPackBasic
    {
        [DWORD] public int RewardTypeListLen;
        [Chars(nameof(RewardTypeListLen))] public string RewardTypeList;
    }

    public class HB106_tagMergeRegisterInfo : GameNetPackBasic
    {
        [BYTE] public short ActionType, IsTopFour, HasRegister, FirstRegister;
    }

    public class HB108_tagMergeRegisterQueryResult : GameNetPackBasic
    {
        [BYTE] public ushort NewAccIDLen;
        [Chars(nameof(NewAccIDLen))] public string NewAccID;
        [BYTE] public ushort NewPswLen;
        [Chars(nameof(NewPswLen))] public string NewPsw;
    }

    public class HB109_tagPyJoinSpanServerResult : GameNetPackBasic
    {
        [BYTE] public short Result;
    }

    public class HB110_tagPySpanServerPointInfo : GameNetPackBasic
    {
        [WORD] public short JoinPlayerCnt;
        [DWORD] public int AllPoint;
        [WORD] public short LastAddPoint, AddWinCnt;
        [DWORD] public int OutPoint;
        [BYTE] public short RunCnt, OutRunCnt;
        [WORD] public short WinCnt, LostCnt;
        [BYTE] public short IsUp;
        [DWORD] public int RunBeginTime;
        [WORD] public short OutPlayerCount;
        [BYTE] public short ChangePointType;
    }

    public class HB111_tagPlayerSpanServerMatchingState : GameNetPackBasic
    {
        [BYTE] public short RunCount, State;
    }

    public class HB113_tagSpanServerState : GameNetPackBasic
    {
        [BYTE] public short State;
    }

    public class HB114_tagSpanServerRunState : GameNetPackBasic
    {
        [BYTE] public short RunCnt;
        [DWORD] public int RunTime;
    }

    public class HB115_tagMergeWarOpenTime : GameNetPackBasic
    {
        [DWORD] public int OpenTime;
    }

    public class HB116_tagMergeServerInfo : GameNetPackBasic
    {
        [BYTE] public short ServerIPLen;
        [Chars(nameof(ServerIPLen))] public string ServerIP;
        [DWORD] public int Port;
        [BYTE] public short IsMergeServer;
    }

    public class HB118_tagMergeServerOpenActionDay : GameNetPackBasic
    {
        [DWORD] public int Day;
    }

    public class HB119_tagMergeServerOpenActionState : GameNetPackBasic
    {
        [BYTE] public ushort Count;
        [Many(nameof(Count))] public tagMergeServeActionInfo[] ActionInfo;

        public class tagMergeServeActionInfo
        {
            [WORD] public ushort Unused;
            [BYTE] public ushort DictNameLen;
            [Chars(nameof(DictNameLen))] public string DictName;
            [BYTE] public short State;
        }
    }

    public class HB120_tagMergeServerPlayerGroup : GameNetPackBasic
    {
        [BYTE] public short Group;
    }

    public class HB121_tagJoinCountryWarMinRank : GameNetPackBasic
    {
        [BYTE] public short JoinMinRank;
    }

    public class HB122_tagGMSetTheWarOfHonour : GameNetPackBasic
    {
        [BYTE] public short IsSetOpen;
    }

    public class HB123_tagMergeWorshipStart : GameNetPackBasic
    {
        [BYTE] public short IsStart;
    }

    [Wrapped(0x03FE)]
    public class CB108_tagCMRefreshCustomFBPrize : GameNetPackBasic
    {
        [DWORD] public uint MapID;
        [WORD] public ushort FuncLineID;
    }

    [Wrapped(0x03FE)]
    public class CB109_tagCMGiveCustomFBPrize : GameNetPackBasic
    {
        [DWORD] public uint MapID;
        [WORD] public ushort FuncLineID;
    }
}
