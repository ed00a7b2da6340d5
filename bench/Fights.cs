using PracticeWorld;

namespace Bench;

/// <summary>Measures a fight of 150 monsters with the hero, drawn and not drawn.</summary>
static class Fights
{
    const uint FirstMonsterId = 900_000, Count = 150;
    const int SlowBuffSkillId = 10901;

    public static void Run(string? picture)
    {
        if (Environment.GetEnvironmentVariable("DISPLAY") is null) SDL.SDL3.SDL_SetHint("SDL_VIDEO_DRIVER", "offscreen");
        StoreRoots.Persistent = Directory.CreateTempSubdirectory("bench").FullName;
        using var host = new WindowHost();
        using var world = new PracticeServer();
        VillageFrames.Enter(host, world);
        Gather();
        double all = VillageFrames.Measure(host, "a fight of 150", SendAttacks);
        if (picture is not null) host.SavePicture(picture);
        host.SkipsDrawing = true;
        double alone = VillageFrames.Measure(host, "the same, not drawn", SendAttacks);
        Console.WriteLine($"{all / (all - alone):f2} times the drawing alone");
    }

    static void Gather()
    {
        var hero = PlayerDatas.Instance.hero!;
        for (uint i = 0; i < Count; i++)
        {
            float way = i * 2.4f, far = MathF.Sqrt(i + 2) * .8f;
            var (x, y) = UserInputHandler.ToServerCell(hero.Pos + new Vector3(MathF.Sin(way) * far, 0, MathF.Cos(way) * far));
            new DTC0406_tagNPCAppear().Done(
                new() { ObjID = FirstMonsterId + i, NPCID = i % 2 == 0 ? 10101u : 10111, NPCHP = 90_000_000, MaxHP = 90_000_000, CurLV = 2, PosX = x,
                    PosY = y, Speed = 250 });
            StatusMgr.Instance.Request(new() { ObjID = FirstMonsterId + i, SkillID = SlowBuffSkillId, BuffType = 2, LastTime = 600_000 });
        }
    }

    static uint frameCount;

    /// <summary>
    /// Each frame one monster attacks the hero. Every 20 frames the hero hits ten monsters at once, every 120 a monster warns of a skill.
    /// </summary>
    static void SendAttacks()
    {
        uint hero = PlayerDatas.Instance.PlayerId, one = FirstMonsterId + frameCount++ % Count;
        new DTC0602_tagObjBaseAttack().Done(
            new() { AttackerID = one, AttackerObjType = 2, ObjID = hero, ObjType = 1, AttackType = 1, Value = 1, RemainHP = 5000 });
        if (frameCount % 20 != 0) return;
        new DTCB401_tagMCSkillHurtList().Done(new()
        {
            ObjID = hero, ObjType = 1, SkillID = SlowBuffSkillId,
            HurtList = [.. Enumerable.Range(0, 10).Select(static i => new HB401_tagMCSkillHurtList.tagHurt
                { ObjType = 2, ObjID = FirstMonsterId + (uint)(frameCount + i * 13) % Count, AttackType = (byte)(i % 4 == 0 ? 7 : 1), HurtHP = 100
                    + frameCount, CurHP = 80_000_000 })],
        });
        if (frameCount % 120 != 0) return;
        var place = GAMgr.Instance.GetBySID(one)!.ActorInfo.serverBornPos;
        new DTCB404_tagMCNPCSkillWarn().Done(new()
        {
            ObjID = one, SkillID = 10202, WarnTime = 1800, RemainTime = 1800,
            WarnPosList = [new() { PosX = (ushort)place.X, PosY = (ushort)place.Y }],
        });
    }
}
