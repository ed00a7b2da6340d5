# Used by ./check: runs the tests in several processes. Each takes the next test that no other has taken (tests/Shared/Shares.cs). A process ends
# before it uses too much memory, and a new one goes on.

# Cores that this machine has, or of which a container may use the time.
cores() {
  local all part groups=/sys/fs/cgroup
  all=$(nproc 2>/dev/null || sysctl -n hw.ncpu 2>/dev/null || echo 2)
  part=$(cat $groups/cpu.max $groups/cpu/cpu.cfs_{quota,period}_us 2>/dev/null | paste -sd' ' - | awk '$1 + 0 > 0 { print int($1 / $2 + 0.9) }')
  [ "${part:-0}" -ge 1 ] && [ "$part" -lt "$all" ] && all=$part
  echo "$all"
}

# Free memory in MB, or nothing where the system doesn't tell. A container sees that of the whole machine in /proc/meminfo, and its own limit only in
# the files of its control group. What those count as used includes files that the system can forget.
free_memory() {
  local group=/sys/fs/cgroup
  [ -e $group/memory.max ] || group=$group/memory
  cat /proc/meminfo $group/memory.{max,limit_in_bytes,current,usage_in_bytes,stat} 2>/dev/null | awk '
    /^MemAvailable/ { free = $2 / 1000 }
    /^([0-9]+|max)$/ { if (limit == "") limit = $1; else used = $1 }
    /^(in)?active_file / { used -= $2 }
    END { if (limit + 0 > 0 && (limit - used) / 1000000 < free) free = (limit - used) / 1000000; if (free) print int(free) }'
}

# Number of processes: one for each core, but only as many as have 1 GB of memory each. CHECK_PROCESSES sets another number.
processes() {
  local cores memory
  [ -n "${CHECK_PROCESSES:-}" ] && echo "$CHECK_PROCESSES" && return
  cores=$(cores) memory=$(free_memory)
  memory=$((${memory:-4000} / 1000))
  [ "$memory" -lt "$cores" ] && cores=$memory
  [ "$cores" -lt 1 ] && cores=1
  echo "$cores"
}

# Memory in MB at which a test process ends. It is as high as possible, because each start costs some seconds.
memory_limit() { # memory_limit PROCESSES
  local available
  available=$(free_memory)
  available=$((${available:-0} * 7 / 10 / $1))
  [ "$available" -lt 700 ] && available=700
  [ "$available" -gt 2400 ] && available=2400
  echo "$available"
}

# Starts one process after the other until no test is left. The folder HEAP notes which tests are taken, and has the output of each process.
take() { # take HEAP NUMBER FILTER
  local heap=$1 number=$2 filter=$3 tests log before round=0
  for tests in artifacts/bin/{Groundwork,Client}.Tests/release/*.Tests.dll; do
    [ "$built" = Vexal.slnx ] || [[ $tests == *"/$(basename "$built").dll" ]] || continue
    # The engine has so few tests that it doesn't pay to start more than one process for them.
    [ "$number" = 1 ] || [[ $tests != *Groundwork.Tests.dll ]] || continue
    mkdir -p "$heap/$(basename "$tests")"
    while :; do
      round=$((round + 1)) log="$heap/said.$number.$round" before=$(ls "$heap/$(basename "$tests")" | wc -l)
      rm -f "$heap/$(basename "$tests")/left.$number"
      TEST_SHARES="$heap/$(basename "$tests")" TEST_SHARE=$number dotnet test "$tests" ${filter:+--filter "$filter"} >"$log" 2>&1
      if grep -qE 'aborted|crashed' "$log"; then
        echo "  Failed The.Process.Ended [1 s]" >>"$log"
        [ "$(ls "$heap/$(basename "$tests")" | wc -l)" -gt "$before" ] && continue
      fi
      [ -e "$heap/$(basename "$tests")/left.$number" ] || break
    done
  done
}

# Adds up one number of the summary lines of all processes: "Failed!  - Failed:     1, Passed:    30, ...".
sum() { cat "${@:2}" | sed -nE "s/^(Passed|Failed)! .*$1: +([0-9]+).*/\2/p" | awk '{ all += $1 } END { print all + 0 }'; }

run_tests() { # run_tests [WORD ...]
  # If a process crashes, the dump shows the reason.
  mkdir -p artifacts/dumps
  # Tests are short, and much of their time goes into compiling. So code is compiled once and quickly, without a second mapping of each code
  # page. Threads without work sleep at once.
  export DOTNET_TieredCompilation=0 DOTNET_JITMinOpts=1 DOTNET_EnableWriteXorExecute=0 DOTNET_ThreadPool_UnfairSemaphoreSpinLimit=0
  export DOTNET_DbgEnableMiniDump=1 DOTNET_DbgMiniDumpType=1 DOTNET_DbgMiniDumpName="$PWD/artifacts/dumps/%e.%p"
  local filter="" heap="$work/heap" count number passed failed crashed again
  [ $# -gt 0 ] && filter=$(printf 'FullyQualifiedName~%s|' "$@") && filter=${filter%|}
  mkdir -p "$heap"
  count=$(processes) # Once: while the compiler frees its memory, a second answer could be higher than the one that the limit is for.
  TEST_MEMORY=$(memory_limit "$count"); export TEST_MEMORY
  for number in $(seq "$count"); do take "$heap" "$number" "$filter" & done
  wait
  grep -hvE '^(Test run for|A total of|VSTest|Starting test|No test matches|No test is available|Passed! |Failed! |$)' "$heap"/said.* | grep -vE '^Additionally, path'
  passed=$(sum Passed "$heap"/said.*) failed=$(sum Failed "$heap"/said.*)
  crashed=$(cat "$heap"/said.* | grep -c 'Failed The.Process.Ended')

  # Some tests use real sockets and can fail on a busy machine. So failed tests run again, alone, and must pass then.
  again=$(cat "$heap"/said.* | sed -nE 's/^ +Failed ([A-Za-z0-9_.]+).*/FullyQualifiedName~\1/p' | grep -v The.Process.Ended | sort -u | paste -sd'|' -)
  if [ "$crashed" = 0 ] && [ "$failed" -gt 0 ] && [ "$failed" -le 10 ] && [ -n "$again" ]; then
    echo "Running again, alone: ${again//FullyQualifiedName~/}"
    mkdir "$work/again"
    take "$work/again" 1 "$again"
    grep -hvE '^(Test run for|A total of|VSTest|Starting test|No test|Additionally|$)' "$work/again"/said.*
    if [ "$(sum Passed "$work/again"/said.*)" -gt 0 ]; then
      again=$(sum Failed "$work/again"/said.*)
      passed=$((passed + failed - again)) failed=$again
    fi
  fi
  failed=$((failed + crashed))
  [ "$crashed" = 0 ] || echo "A test process crashed. Dumps in artifacts/dumps: $(ls -t artifacts/dumps | head -5 | paste -sd' ' -)"
  [ "$((passed + failed))" = 0 ] && echo "No test ran. A word must be part of a test's full name, such as WelfareTests or Events." && failed=1
  echo "$passed passed, $failed failed"
  [ "$failed" = 0 ]
}
